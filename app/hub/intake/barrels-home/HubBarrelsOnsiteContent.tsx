/*
 * Shows a card for each kind of work that barrels on site are waiting for, and the total below.
 * The list of work ties the name of a count to its text, picture and route, and its order is the
 * order of the cards. The loaded counts filter that list, so work with a count of zero has no
 * card. The total is taken from the loaded counts and not added up from the cards.
 */
import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { useBarrelCounts } from '@/app/components/barrels'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { useScreenGuard } from '@/app/frame/guard'
import { Loaded, ScreenScroll } from '@/app/frame/screen'
import { SecondaryCard } from '@/app/kit/cards'
import {
  AnaerobicBarrelImage,
  BarrelEmptyImage,
  BatchingBarrelImage,
  CheckingInBarrelImage,
  DirtyBarrelImage,
  EscalatedBarrelImage,
  QualityCheckBarrelImage,
} from '@/app/kit/pictures'

/** What waits to be done at the hub, the most urgent first. */
const WORK = [
  { count: 'escalatedCount', text: 'escalated', image: EscalatedBarrelImage, route: ROUTES.HUB_ESCALATION },
  { count: 'toCheckInCount', text: 'checkingIn', image: CheckingInBarrelImage, route: ROUTES.HUB_CHECK_IN },
  {
    count: 'toQualityCheckCount',
    text: 'qualityCheck',
    image: QualityCheckBarrelImage,
    route: ROUTES.HUB_QUALITY_CONTROL_SELECT,
  },
  { count: 'toBatchCount', text: 'batching', image: BatchingBarrelImage, route: ROUTES.HUB_READY_FOR_BATCH_HARVESTS },
  { count: 'dirtyCount', text: 'dirty', image: DirtyBarrelImage, route: ROUTES.HUB_DIRTY_BARRELS },
  { count: 'anaerobicCount', text: 'anaerobic', image: AnaerobicBarrelImage, route: ROUTES.HUB_ANAEROBIC_HARVESTS },
  { count: 'availableCount', text: 'available', image: BarrelEmptyImage, route: undefined },
] as const

/** How many barrels wait for each kind of work. */
export function HubBarrelsOnsiteContent() {
  const { colors } = useAppTheme()
  const guard = useScreenGuard({ isOnline: true })
  // Picks the on-site count from the queries that the hook offers.
  const load = useBarrelCounts(({ getBarrelsOnSiteCount }) => getBarrelsOnSiteCount)
  // The screen counts as loading only until the first answer. When the counts are read again,
  // loading is true but an answer is there, so the cards stay in view. With counts of 2 escalated,
  // 0 to check in and 5 available, two cards appear. The one for available barrels has no route,
  // so it is disabled and keeps the card's default background, while cards that lead somewhere are
  // coloured.
  return (
    <guard.ScreenGuardUI isLoading={load.loading && !load.hasAnswer}>
      <Loaded load={load} failedLabel={t('general.barrelSelectManuallyList.failedToLoadErrorLabel')}>
        {counts =>
          counts && (
            <ScreenScroll refresh={guard} style={styles.cards}>
              {WORK.filter(({ count }) => counts[count] > 0).map(({ count, text, image, route }) => (
                <SecondaryCard
                  key={count}
                  image={image}
                  imageStyle={styles.image}
                  title={counts[count]}
                  subtitle={t(`hub.hubBarrelsHome.onSiteContent.${text}`)}
                  disabled={!route}
                  onPress={() => route && navigate(route)}
                  cardStyle={route && { backgroundColor: colors.surfaceVariant }}
                />
              ))}
              <Text variant="titleMedium" style={styles.total}>
                {t('hub.hubBarrelsHome.onSiteContent.total', { count: counts.total })}
              </Text>
            </ScreenScroll>
          )
        }
      </Loaded>
    </guard.ScreenGuardUI>
  )
}

/**
 * The fixed image size gives all cards the same picture area, whichever drawing they show.
 */
const styles = StyleSheet.create({
  cards: { gap: styleTokens.spacing.normal },
  image: { width: 64, height: 64 },
  total: { textAlign: 'center' },
})
