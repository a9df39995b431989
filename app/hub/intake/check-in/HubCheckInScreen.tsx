/*
 * Shows how many barrels await check-in and leads to the way that fits them. One load of counts
 * feeds both the totals in the header and the choice of cards below. Filled barrels go on to the
 * selection of a harvest, while empty and dirty ones share a route and differ in its parameter.
 */
import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { TotalsSummary, useBarrelCounts } from '@/app/components/barrels'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { useScreenGuard } from '@/app/frame/guard'
import { Hint, Screen, ScreenScroll, SummaryHeader } from '@/app/frame/screen'
import { SecondaryCard } from '@/app/kit/cards'
import { BarrelEmptyImage, BarrelFilledImage, CheckingInBarrelImage, DirtyBarrelImage } from '@/app/kit/pictures'

/**
 * The harvest has to be chosen first, because the weighing screen needs its id as a route
 * parameter.
 */
const weigh = () => navigate(ROUTES.HUB_CHECK_IN_FILLED_SELECT)
/**
 * `which` is more than a choice of title: the next screen checks the barrels in with it as their
 * contents status.
 */
const checkInEmpty = () => navigate(ROUTES.HUB_CHECK_IN_EMPTY, { which: 'empty' })
const checkInDirty = () => navigate(ROUTES.HUB_CHECK_IN_EMPTY, { which: 'dirty' })

/** What drivers have brought, and the ways to take it in. */
export function HubCheckInScreen() {
  const copy = useHubCheckInScreenCopy()
  // The guard goes to the screen and also serves as `refresh` of the scroll area, so both work
  // with the same state.
  const guard = useScreenGuard({ isOnline: true })
  const load = useBarrelCounts(({ getBarrelsToCheckInCount }) => getBarrelsToCheckInCount)
  const { result: counts } = load
  // Undefined counts mean that no answer has come yet, and both flags stay false until then.
  const hasFilled = counts !== undefined && counts.filledBarrelsCount > 0
  // Drivers take dirty barrels for empty ones, and the other way round.
  const hasOthers = counts !== undefined && counts.emptyBarrelsCount + counts.dirtyBarrelsCount > 0
  // The two flags work apart from each other. With 2 filled barrels and no others, only the way to
  // the scale appears; with 0 empty and 3 dirty ones, the sum is 3 and both of the other cards do.
  // The hint about missing barrels needs both flags to be false.
  return (
    <Screen
      guard={guard}
      load={load}
      failedLabel={t('general.barrelSelectManuallyList.failedToLoadErrorLabel')}
      header={
        <SummaryHeader title={copy.headerTitle}>
          {counts && (
            <TotalsSummary
              image={CheckingInBarrelImage}
              total={counts.total}
              items={[
                { title: copy.filled, count: counts.filledBarrelsCount },
                { title: copy.empty, count: counts.emptyBarrelsCount },
                { title: copy.dirty, count: counts.dirtyBarrelsCount },
              ]}
            />
          )}
        </SummaryHeader>
      }
    >
      <ScreenScroll refresh={guard}>
        {hasFilled || hasOthers ? <Text variant="titleMedium">{copy.hint}</Text> : <Hint text={copy.noBarrelsHint} />}
        {hasFilled && <Way title={copy.filled} subtitle={copy.filledHint} image={BarrelFilledImage} onPress={weigh} />}
        {hasOthers && (
          <>
            <Way title={copy.empty} subtitle={copy.emptyHint} image={BarrelEmptyImage} onPress={checkInEmpty} />
            <Way title={copy.dirty} subtitle={copy.dirtyHint} image={DirtyBarrelImage} onPress={checkInDirty} />
          </>
        )}
      </ScreenScroll>
    </Screen>
  )
}

/**
 * The props are picked from those of `SecondaryCard`, so they follow its types. The card is spread
 * last, but its type leaves no room for overriding the variant or the image style.
 */
function Way(card: Pick<Parameters<typeof SecondaryCard>[0], 'title' | 'subtitle' | 'image' | 'onPress'>) {
  return <SecondaryCard titleVariant="headlineSmall" imageStyle={styles.image} {...card} />
}

/**
 * The names of the three kinds serve twice, in the totals and as card titles, so a changed text
 * shows in both places.
 */
const useHubCheckInScreenCopy = () => ({
  headerTitle: t('hub.hubBarrelsCheckIn.headerTitle'),
  hint: t('hub.hubBarrelsCheckIn.hint'),
  noBarrelsHint: t('hub.hubBarrelsCheckIn.noBarrelsHint'),
  filled: t('hub.hubBarrelsCheckIn.filled'),
  filledHint: t('hub.hubBarrelsCheckIn.filledHint'),
  empty: t('hub.hubBarrelsCheckIn.empty'),
  emptyHint: t('hub.hubBarrelsCheckIn.emptyHint'),
  dirty: t('hub.hubBarrelsCheckIn.dirty'),
  dirtyHint: t('hub.hubBarrelsCheckIn.dirtyHint'),
})

/**
 * One size for the pictures of all the ways, so the cards line up.
 */
const styles = StyleSheet.create({ image: { width: 64, height: 64 } })
