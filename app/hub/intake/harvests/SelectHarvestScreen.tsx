/*
 * Lists harvests as radio cards and hands the id of the chosen one to the caller. The list comes
 * from load through Screen into HarvestCards, and a press on a HarvestChoice stores that harvest
 * in local state. The footer reads this state back: it shows the totals and facts of the choice
 * and enables the button that calls onProceed. Texts, guard and the weight to show come in as
 * props, so one screen can serve several steps of the intake.
 */
import { type ComponentProps, useState } from 'react'
import { Pressable, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { TotalActionList, WhichVolume, type WhichWeight } from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import { Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { useFormatDate } from '@/app/frame/dates'
import type { Load } from '@/app/frame/queries'
import { Screen } from '@/app/frame/screen'
import { BarrelsSourceContext, BarrelsSourceItem } from '@/app/scanning/sources'
import { BARREL_CONTENTS_STATUS_FILLED, BarrelCollection, type FarmHarvestId } from '@/domain/collection'
import { FactRow } from './FactRow'
import { HarvestCards } from './HarvestCards'
import type { HarvestSource } from './useHarvestSources'

type SelectHarvestScreenProps = Pick<ComponentProps<typeof Screen>, 'guard'> & {
  load: Load<HarvestSource[]>
  copy: {
    headerTitle: string
    hint: string
    noHarvestsHint: string
    proceedCtaLabel: string
    fromLabel: string
    plotLabel: string
    timeLabel: string
  }
  withWeight: WhichWeight
  onProceed: (farmHarvestId: FarmHarvestId) => void
}

/**
 * Made once outside the component, so renders without a choice all pass the same empty collection.
 */
const NO_BARRELS = new BarrelCollection([])

/** The harvests that wait for the next step at the hub. People take them on one at a time. */
export function SelectHarvestScreen({ guard, load, copy, withWeight, onProceed }: SelectHarvestScreenProps) {
  const { formatDate } = useFormatDate()
  // Holds the harvest as it was when pressed. A later load does not change this copy.
  const [chosen, setChosen] = useState<HarvestSource>()
  // Finds the choice again by key in the latest result, so that the footer shows current data
  // after a reload. It is undefined before the first press, and also when the chosen harvest has
  // left the list.
  const listed = load.result.find(({ key }) => key === chosen?.key)
  const group = listed?.group
  // Taken from the pressed copy and not from the list, so the button keeps its target while the
  // list changes.
  const chosenId = chosen?.group.farmHarvestId
  // With an empty list and nothing chosen there is no footer. Once something is chosen the footer
  // stays, even if the list becomes empty, and its totals then fall back to the pressed copy.
  const hasChoice = load.result.length > 0 || chosen !== undefined

  return (
    <Screen
      guard={guard}
      load={load}
      title={copy.headerTitle}
      hint={copy.noHarvestsHint}
      failedLabel={t('general.barrelSelectManuallyList.failedToLoadErrorLabel')}
      footer={
        hasChoice && (
          <TotalActionList
            barrels={(listed ?? chosen)?.subgroups[0]?.barrels ?? NO_BARRELS}
            withWeight={withWeight}
            withVolume={WhichVolume.Harvest}
            confirmCtaLabel={copy.proceedCtaLabel}
            isCTADisabled={!chosenId}
            onConfirm={() => chosenId && onProceed(chosenId)}
          >
            {group && (
              <View>
                <FactRow label={copy.fromLabel} value={group.farmer?.name.getFullName()} />
                <FactRow label={copy.plotLabel} value={group.farm?.name} />
                <FactRow label={copy.timeLabel} value={formatDate(group.time)} />
              </View>
            )}
          </TotalActionList>
        )
      }
    >
      {harvests => (
        <HarvestCards
          role="radiogroup"
          harvests={harvests}
          keyOf={({ key }) => key}
          header={<Text style={styles.hint}>{copy.hint}</Text>}
          renderCard={harvest => (
            <HarvestChoice
              harvest={harvest}
              withWeight={withWeight}
              isSelected={harvest.key === chosen?.key}
              onPress={() => setChosen(harvest)}
            />
          )}
        />
      )}
    </Screen>
  )
}

type HarvestChoiceProps = {
  harvest: HarvestSource
  withWeight: WhichWeight
  isSelected: boolean
  onPress: () => void
}

/**
 * The rest object look carries withWeight on to BarrelsSourceItem. Both the radio and the card
 * call the same onPress, so it makes no difference which one is touched.
 */
function HarvestChoice({ harvest, isSelected, onPress, ...look }: HarvestChoiceProps) {
  const { colors } = useAppTheme()
  return (
    <View style={styles.choice}>
      {/* The card is the choice for screen readers and keys: this is only one more place for a thumb. */}
      <Pressable aria-hidden tabIndex={-1} onPress={onPress} style={styles.radio}>
        <Glyph
          name={isSelected ? 'radiobox-marked' : 'radiobox-blank'}
          size={24}
          color={isSelected ? colors.primary : colors.onSurfaceVariant}
        />
      </Pressable>
      <BarrelsSourceItem
        source={harvest}
        sourceContext={BarrelsSourceContext.BarrelsToCheckIn}
        viewType={BARREL_CONTENTS_STATUS_FILLED}
        isSelected={isSelected}
        onPress={onPress}
        style={styles.card}
        {...look}
      />
    </View>
  )
}

/**
 * The negative margin of choice cancels the left padding that HarvestCards gives its content, so
 * the radio column starts at the edge of the list. The radio sets a width only: the row stretches
 * it to the height of the card.
 */
const styles = StyleSheet.create({
  hint: { fontSize: 18, lineHeight: 26 },
  choice: { flexDirection: 'row', marginLeft: -styleTokens.spacing.md },
  radio: { width: TOUCH_TARGET, justifyContent: 'center', alignItems: 'center' },
  card: { flex: 1 },
})
