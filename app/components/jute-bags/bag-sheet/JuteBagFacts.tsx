/*
 * Shows the facts of a jute bag that cannot be typed over in its sheet: number, location, a
 * shipment it waits in and reported damage. It only reads the bag. Its two buttons call back to
 * the form, and each is hidden where its action does not apply.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { useFormatDate } from '@/app/frame/dates'
import { PillButton } from '@/app/kit/buttons/PillButton'
import type { JuteBagDialogArgs } from './juteBagEntry'

type JuteBagFactsProps = { bag: JuteBagDialogArgs; onMove: () => void; onResolveDamage: () => void }

/** Which bag it is, where it is, and what is wrong with it. */
export function JuteBagFacts({ bag, onMove, onResolveDamage }: JuteBagFactsProps) {
  const styles = getStyles(useAppTheme())
  const copy = useJuteBagFactsCopy()
  const { labelNumber, locationLabel, isNew, damage, isDiscarded, isInShipment, waitsInShipment } = bag
  // A bag can be moved unless it is new, discarded or in a shipment. Waiting in a shipment is a
  // separate field that holds a title for the hint, and does not hide the move button by itself. A
  // discarded bag still shows its damage, but without the button to resolve it.
  return (
    <View style={styles.facts}>
      <View style={styles.row}>
        <Text variant="bodyLarge">{copy.juteBagLabel}</Text>
        <Text variant="bodyLarge" style={styles.value}>
          {labelNumber}
        </Text>
      </View>
      <View style={styles.row}>
        <Text variant="bodyLarge">{copy.locationLabel}</Text>
        <Text variant="bodyLarge" style={styles.value}>
          {locationLabel}
        </Text>
        {!isNew && !isDiscarded && !isInShipment && <PillButton label={copy.moveCta} onPress={onMove} />}
      </View>
      {waitsInShipment && <Text variant="bodyLarge">{copy.waitsInShipmentHint(waitsInShipment)}</Text>}
      {damage && (
        <>
          <View style={styles.row}>
            <Text variant="bodyLarge" style={styles.damage}>
              {copy.damageLabel(damage)}
            </Text>
            {!isDiscarded && <PillButton label={copy.resolveDamageCta} onPress={onResolveDamage} />}
          </View>
          {damage.description && <Text variant="bodyLarge">{damage.description}</Text>}
        </>
      )}
    </View>
  )
}

const useJuteBagFactsCopy = () => {
  // Renamed because `ago` below stands for the finished text and not for the function.
  const { ago: formatAgo } = useFormatDate()

  // Each combination of time and name has a text of its own, so a translation can order the words
  // freely. An empty string counts as missing: with a blank time and a known name, the text with
  // the name alone is used.
  const reportedLabel = (ago?: string, name?: string) => {
    if (ago && name) return t('general.juteBags.juteBag.damageReportedAtBy', { ago, name })
    if (ago) return t('general.juteBags.juteBag.damageReportedAt', { ago })
    if (name) return t('general.juteBags.juteBag.damageReportedBy', { name })
    return t('general.juteBags.juteBag.damageReported')
  }

  return {
    juteBagLabel: t('general.juteBags.juteBag.juteBagLabel'),
    locationLabel: t('general.juteBags.juteBag.locationLabel'),
    moveCta: t('general.juteBags.juteBag.moveCta'),
    waitsInShipmentHint: (title: string) => t('general.juteBags.juteBag.waitsInShipmentHint', { title }),
    resolveDamageCta: t('general.juteBags.juteBag.resolveDamageCta'),
    // The formatter may give nothing, and the optional call lets that through as a missing time.
    // The colon is added only when a description follows on the next line.
    damageLabel: ({ at, byName, description }: NonNullable<JuteBagDialogArgs['damage']>) =>
      reportedLabel(formatAgo(at)?.trim(), byName) + (description ? ':' : ''),
  }
}

/**
 * Value and damage text take the free width of their row, which keeps the buttons at the right
 * edge.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    facts: {
      gap: styleTokens.spacing.sm,
      paddingTop: styleTokens.spacing.normal,
      borderTopWidth: 1,
      borderColor: colors.outlineVariant,
    },
    row: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm },
    value: { flex: 1, fontWeight: '700' },
    damage: { flex: 1, color: colors.error },
  })
