/*
 * Shows farmers page by page and hands the chosen one to the caller. The pager goes straight to
 * the paged list, which draws a row for each farmer and gets the picture with the empty texts as
 * its hint. No photo is passed to the rows, so they all show the placeholder.
 */
import { Image, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens } from '@/app/core/theme'
import type { Pager } from '@/app/frame/queries'
import { PagedList } from '@/app/frame/screen'
import { FarmerImage } from '@/app/kit/pictures'
import type { Farmer } from '@/domain/registry'
import { FarmerListItem } from './FarmerListItem'

type FarmersListProps = {
  farmers: Pager<Farmer>
  errorLabel: string
  emptyTitle: string
  /**
   * An empty string counts as none, so it leaves no blank line and no extra gap under the title.
   */
  emptySubtitle?: string
  /**
   * Gets the whole farmer, not just the id.
   */
  onSelect: (farmer: Farmer) => void
}

/** Farmers to choose from. */
export function FarmersList({ farmers, errorLabel, emptyTitle, emptySubtitle, onSelect }: FarmersListProps) {
  return (
    <PagedList
      pager={farmers}
      failedLabel={errorLabel}
      renderRow={farmer => <FarmerListItem label={farmer.name.getFullName()} onPress={() => onSelect(farmer)} />}
      hint={
        <View style={styles.nobody}>
          <Image source={FarmerImage} resizeMode="contain" style={styles.picture} aria-hidden />
          <Text variant="headlineSmall" style={styles.text}>
            {emptyTitle}
          </Text>
          {Boolean(emptySubtitle) && (
            <Text variant="bodyLarge" style={styles.text}>
              {emptySubtitle}
            </Text>
          )}
        </View>
      }
    />
  )
}

const styles = StyleSheet.create({
  nobody: { margin: 'auto', alignItems: 'center', gap: styleTokens.spacing.sm, padding: styleTokens.spacing.lg },
  picture: { width: 140, height: 140 },
  text: { textAlign: 'center' },
})
