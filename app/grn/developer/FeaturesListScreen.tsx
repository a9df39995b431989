/*
 * Draws a grid of tiles for staff. Three of them open other screens; the other two act on the
 * spot, logging out or emptying the configured barrels. The reset goes through the entity manager,
 * and its outcome comes back as a result that is told in a message.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { LOCAL_BARRELS_IDS } from '@/app/core/config'
import { navigate, ROUTES } from '@/app/core/routes'
import { logout } from '@/app/core/session/logout'
import { Glyph, type GlyphName, styleTokens, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { useEm } from '@/client'
import { Barrel } from '@/domain/collection'
import { type EntityManager, ResultAsync, recordTogether } from '@/domain/kernel'
import { DeveloperScreen } from './DeveloperScreen'
import { tell } from './tell'

/** Empties the barrels that the settings name: all of them, or none. */
const resetLocalBarrels = (em: EntityManager) =>
  em.do(() =>
    em
      .findMany(Barrel, LOCAL_BARRELS_IDS)
      .andThen(barrels => recordTogether(on => ResultAsync.combine(barrels.map(barrel => on(barrel).resetToEmpty())))),
  )

/** The ways to everything that only staff try out. */
export function FeaturesListScreen() {
  const em = useEm()
  // Waits for the whole reset, so there is one message however many barrels there are. If one of
  // three refuses, the combined result is an error and its text is shown. Failures arrive as a
  // result, which is why the outcome is asked for with `isOk` and not caught.
  const resetBarrels = async () => {
    const reset = await resetLocalBarrels(em)
    if (reset.isOk()) tell('Barrels reset')
    else tell('Error resetting barrels', reset.error.message)
  }
  return (
    <DeveloperScreen>
      <View style={styles.features}>
        <Feature label="Print text" icon="printer" onPress={() => navigate(ROUTES.PRINT_TEST_SCREEN)} />
        <Feature label="Print signature" icon="printer" onPress={() => navigate(ROUTES.SIGNATURE)} />
        <Feature label="Logout" icon="logout" onPress={() => void logout()} />
        <Feature label="Debug mode" icon="bug" onPress={() => navigate(ROUTES.DEBUG_MODE)} />
        <Feature label="Reset barrels" icon="refresh" onPress={() => void resetBarrels()} />
      </View>
    </DeveloperScreen>
  )
}

/**
 * Icon and label lie inside one touch area, so a press anywhere on the tile counts.
 */
function Feature({ label, icon, onPress }: { label: string; icon: GlyphName; onPress: () => void }) {
  const { colors } = useAppTheme()
  return (
    <TouchArea onPress={onPress} style={[styles.feature, { backgroundColor: colors.primary }]}>
      <Glyph name={icon} size={24} color={colors.onPrimary} />
      <Text variant="titleMedium" style={[styles.label, { color: colors.onPrimary }]}>
        {label}
      </Text>
    </TouchArea>
  )
}

/**
 * Two tiles of 48% fit in a row, and the remaining 4% becomes the gap between them. Five tiles
 * make rows of two, two and one, the last at the leading edge. The label may shrink, so long words
 * wrap beside the icon instead of running out of the tile.
 */
const styles = StyleSheet.create({
  features: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', rowGap: styleTokens.spacing.md },
  feature: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.sm,
    width: '48%',
    height: 75,
    paddingHorizontal: styleTokens.spacing.md,
    borderRadius: styleTokens.radius.md,
  },
  label: { flexShrink: 1 },
})
