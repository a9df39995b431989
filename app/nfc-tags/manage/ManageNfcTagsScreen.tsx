/*
 * Shows a menu of cards that lead to the lists of barrels, tumblers and drying tables. The
 * permissions of the session decide which cards are built, and a press navigates to the card's
 * route. The screen changes no data itself.
 */
import { StyleSheet } from 'react-native'
import { navigate, ROUTES } from '@/app/core/routes'
import { useSdkPermissions } from '@/app/core/session/useSdkPermissions'
import { t } from '@/app/core/texts'
import { Hint, Screen, ScreenScroll } from '@/app/frame/screen'
import { SecondaryCard } from '@/app/kit/cards'
import { CloseBarrelImage, DryingTableImage, TumblerImage } from '@/app/kit/pictures'
import { useTagsGuard } from '../useTagsGuard'

/** Leads to the tags of whatever the person may register. */
export function ManageNfcTagsScreen() {
  const copy = useManageNfcTagsScreenCopy()
  // No callbacks are given, since nothing is submitted from here.
  const guard = useTagsGuard()
  const { canRegisterBarrels, canRegisterTumblers, canRegisterDryingTables } = useSdkPermissions()
  // Each entry pairs a permission with its destination, and the filter drops those that are not
  // permitted. With canRegisterTumblers alone, one card is left, leading to ROUTES.NFC_TUMBLERS;
  // with none, the length is 0 and the hint is shown instead. The route also serves as the React
  // key, so two cards must not share one.
  const cards = [
    { isOffered: canRegisterBarrels, title: copy.barrels, image: CloseBarrelImage, route: ROUTES.NFC_BARRELS },
    { isOffered: canRegisterTumblers, title: copy.tumblers, image: TumblerImage, route: ROUTES.NFC_TUMBLERS },
    {
      isOffered: canRegisterDryingTables,
      title: copy.dryingTables,
      image: DryingTableImage,
      route: ROUTES.NFC_DRYING_TABLES,
    },
  ].filter(({ isOffered }) => isOffered)

  return (
    <Screen guard={guard} title={copy.headerTitle}>
      <ScreenScroll>
        {cards.length === 0 && <Hint text={copy.noAccessHint} />}
        {cards.map(({ title, image, route }) => (
          <SecondaryCard
            key={route}
            image={image}
            title={title}
            titleVariant="headlineSmall"
            onPress={() => navigate(route)}
            imageStyle={styles.picture}
          />
        ))}
      </ScreenScroll>
    </Screen>
  )
}

/**
 * Called while rendering, so the texts are looked up each time and not once at import.
 */
const useManageNfcTagsScreenCopy = () => ({
  headerTitle: t('general.nfcTags.manage.headerTitle'),
  barrels: t('general.nfcTags.manage.barrels'),
  tumblers: t('general.nfcTags.manage.tumblers'),
  dryingTables: t('general.nfcTags.manage.dryingTables'),
  noAccessHint: t('general.nfcTags.manage.noAccessHint'),
})

const styles = StyleSheet.create({ picture: { width: 64, height: 56 } })
