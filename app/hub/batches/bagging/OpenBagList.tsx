import { useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { JuteBagStatusIcon, useJuteBagLabels, wrappableLabelNumber } from '@/app/components/jute-bags'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import type { Load } from '@/app/frame/queries'
import { Hint, Loaded } from '@/app/frame/screen'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { LabelNumberSearch } from '@/app/kit/controls'
import type { JuteBag } from '@/domain/processing'
import type { OpenBag } from './useOpenPlasticBags'

type OpenBagListProps = {
  load: Load<readonly OpenBag[]>
  /** It stays chosen when the search hides it. */
  selected?: JuteBag
  onSelect: (juteBag: JuteBag) => void
}

const LIST_MAX_HEIGHT = 260

/** Lets a bag be found by its number, and chosen. */
export function OpenBagList({ load, selected, onSelect }: OpenBagListProps) {
  const copy = useOpenBagListCopy()
  const [typed, setTyped] = useState('')
  return (
    <View style={styles.room}>
      <LabelNumberSearch inBottomSheet value={typed} onChange={setTyped} placeholder={copy.filterPlaceholder} />
      <Loaded load={load} failedLabel={copy.failedToLoadLabel}>
        {openBags => (
          <FlatList
            role="radiogroup"
            style={styles.list}
            data={openBags.filter(({ juteBag }) => juteBag.labelNumber.includes(typed))}
            extraData={selected}
            keyExtractor={({ juteBag }) => juteBag.id}
            renderItem={({ item }) => (
              <OpenBagRow
                {...item}
                isSelected={item.juteBag.id === selected?.id}
                onPress={() => onSelect(item.juteBag)}
              />
            )}
            ListEmptyComponent={<Hint text={copy.noJuteBagsHint} />}
            keyboardShouldPersistTaps="handled"
          />
        )}
      </Loaded>
    </View>
  )
}

type OpenBagRowProps = OpenBag & { isSelected: boolean; onPress: () => void }

function OpenBagRow({ juteBag, location, isSelected, onPress }: OpenBagRowProps) {
  const { row, label, place } = getRowStyles(useAppTheme(), isSelected)
  const { locationLabel } = useJuteBagLabels()
  return (
    <TouchArea role="radio" aria-checked={isSelected} onPress={onPress} style={row}>
      <JuteBagStatusIcon isDamaged={juteBag.isDamaged} isShipped={false} isDiscarded={false} />
      <Text variant="bodyLarge" style={label}>
        {wrappableLabelNumber(juteBag.labelNumber)}
      </Text>
      <Text variant="bodyMedium" style={place}>
        {locationLabel(location)}
      </Text>
    </TouchArea>
  )
}

const useOpenBagListCopy = () => ({
  filterPlaceholder: t('hub.batchProgress.newDomesticJuteBag.filterPlaceholder'),
  noJuteBagsHint: t('hub.batchProgress.newDomesticJuteBag.noJuteBagsHint'),
  failedToLoadLabel: t('hub.batches.failedToLoadLabel'),
})

const styles = StyleSheet.create({
  room: { flexShrink: 1, gap: styleTokens.spacing.sm },
  list: { flexGrow: 0, flexShrink: 1, maxHeight: LIST_MAX_HEIGHT },
})

const getRowStyles = ({ colors }: AppTheme, isSelected: boolean) =>
  StyleSheet.create({
    row: {
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.sm,
      minHeight: TOUCH_TARGET,
      paddingVertical: styleTokens.spacing.sm,
      paddingHorizontal: styleTokens.spacing.normal,
      borderRadius: styleTokens.radius.sm,
      backgroundColor: isSelected ? colors.primaryFixedDim : undefined,
    },
    label: { flex: 1 },
    place: { color: colors.onSurfaceVariant },
  })
