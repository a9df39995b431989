import { FlatList, Image, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens } from '@/app/core/theme'
import { LoadFailed } from '@/app/frame/screen'
import { Spinner } from '@/app/kit/motion/Spinner'
import { FarmerImage } from '@/app/kit/pictures'
import type { Farmer } from '@/domain/registry'
import { FarmerListItem } from './FarmerListItem'

type FarmersListProps = {
  farmers: readonly Farmer[]
  /** The first page was loaded, or could not be. */
  isReady: boolean
  /** What follows the rows could not be loaded: all, when there are none. */
  isError: boolean
  isLoadingMore: boolean
  errorLabel: string
  emptyTitle: string
  emptySubtitle?: string
  onEndReached: () => void
  /** Loads what could not be loaded. */
  onRetry: () => void
  onSelect: (farmer: Farmer) => void
}

const idOf = ({ id }: Farmer) => id

/** Farmers to choose from. The screen loads them page by page. */
export function FarmersList({
  farmers,
  isReady,
  isError,
  isLoadingMore,
  errorLabel,
  emptyTitle,
  emptySubtitle,
  onEndReached,
  onRetry,
  onSelect,
}: FarmersListProps) {
  if (!isReady) return <Spinner style={styles.middle} />
  if (farmers.length === 0) {
    if (isError) return <LoadFailed load={{ load: onRetry }} label={errorLabel} />
    return (
      <View style={[styles.middle, styles.nobody]}>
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
    )
  }
  return (
    <FlatList
      data={farmers}
      keyExtractor={idOf}
      renderItem={({ item }) => <FarmerListItem label={item.name.getFullName()} onPress={() => onSelect(item)} />}
      windowSize={5}
      onEndReached={onEndReached}
      onEndReachedThreshold={0.5}
      showsVerticalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      ListFooterComponent={
        <>
          {isLoadingMore && <Spinner size={28} style={styles.more} />}
          {isError && <LoadFailed isCompact load={{ load: onRetry }} label={errorLabel} />}
        </>
      }
    />
  )
}

const styles = StyleSheet.create({
  middle: { margin: 'auto' },
  nobody: { alignItems: 'center', gap: styleTokens.spacing.sm, padding: styleTokens.spacing.lg },
  picture: { width: 140, height: 140 },
  text: { textAlign: 'center' },
  more: { alignSelf: 'center', margin: styleTokens.spacing.md },
})
