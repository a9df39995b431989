/*
 * Filters the loaded open bags by what is typed and shows them as a radio group. The search text
 * lives here, while the load and the selection belong to the parent. A press only calls
 * `onSelect`; the row is marked once the parent passes the bag back as `selected`.
 */
import { useState } from 'react'
import { FlatList, StyleSheet, View } from 'react-native'
import { JuteBagStatusIcon, SelectableRow, useJuteBagLabels, wrappableLabelNumber } from '@/app/components/jute-bags'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import type { Load } from '@/app/frame/queries'
import { Hint, Loaded } from '@/app/frame/screen'
import { LabelNumberSearch } from '@/app/kit/controls'
import type { JuteBag } from '@/domain/processing'
import type { OpenBag } from './useOpenPlasticBags'

type OpenBagListProps = {
  load: Load<readonly OpenBag[]>
  /** It stays chosen when the search hides it. */
  selected?: JuteBag
  onSelect: (juteBag: JuteBag) => void
}

/**
 * An upper bound only: the list is lower with few rows and may shrink further.
 */
const LIST_MAX_HEIGHT = 260

/** Lets a bag be found by its number, and chosen. */
export function OpenBagList({ load, selected, onSelect }: OpenBagListProps) {
  const copy = useOpenBagListCopy()
  const { locationLabel } = useJuteBagLabels()
  // Empty text is contained in every label number, so the list starts out complete.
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
              <SelectableRow
                mark={<JuteBagStatusIcon isDamaged={item.juteBag.isDamaged} isShipped={false} isDiscarded={false} />}
                label={wrappableLabelNumber(item.juteBag.labelNumber)}
                detail={locationLabel(item.location)}
                isSelected={item.juteBag.id === selected?.id}
                onPress={() => onSelect(item.juteBag)}
              />
            )}
            ListEmptyComponent={<Hint text={copy.noJuteBagsHint} />}
            contentContainerStyle={styles.rows}
            keyboardShouldPersistTaps="handled"
          />
        )}
      </Loaded>
    </View>
  )
}

const useOpenBagListCopy = () => ({
  filterPlaceholder: t('hub.batchProgress.newDomesticJuteBag.filterPlaceholder'),
  noJuteBagsHint: t('hub.batchProgress.newDomesticJuteBag.noJuteBagsHint'),
  failedToLoadLabel: t('hub.batches.failedToLoadLabel'),
})

/**
 * `flexGrow: 0` stops a short list from stretching, and `flexShrink` on both the room and the list
 * passes a lack of height down to the rows.
 */
const styles = StyleSheet.create({
  room: { flexShrink: 1, gap: styleTokens.spacing.sm },
  list: { flexGrow: 0, flexShrink: 1, maxHeight: LIST_MAX_HEIGHT },
  rows: { gap: styleTokens.spacing.xs },
})
