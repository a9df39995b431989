import type { ReactElement } from 'react'
import { FlatList, type Role, StyleSheet } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { styleTokens } from '@/app/core/theme'

type HarvestCardsProps<Harvest> = {
  harvests: readonly Harvest[]
  keyOf: (harvest: Harvest) => string
  renderCard: (harvest: Harvest) => ReactElement
  /** Stands above the first card and scrolls with it. */
  header?: ReactElement
  role?: Role
}

/** A card for each harvest, of which a hub in season has hundreds. */
export function HarvestCards<Harvest>({ harvests, keyOf, renderCard, header, role }: HarvestCardsProps<Harvest>) {
  const { bottom } = useSafeAreaInsets()
  return (
    <FlatList
      role={role}
      data={harvests}
      keyExtractor={keyOf}
      renderItem={({ item }) => renderCard(item)}
      ListHeaderComponent={header}
      initialNumToRender={6}
      windowSize={5}
      tabIndex={0}
      contentContainerStyle={[styles.cards, { paddingBottom: Math.max(bottom, styleTokens.spacing.md) }]}
    />
  )
}

const styles = StyleSheet.create({ cards: { gap: styleTokens.spacing.md, padding: styleTokens.spacing.md } })
