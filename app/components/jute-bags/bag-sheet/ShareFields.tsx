/*
 * Lets a person type the weights of a bag, without keeping any state of its own. Each change of a
 * field is turned by typeShare or typeTotal into a whole new entry and handed to onChange; the
 * fields show it once the parent passes it back as the entry. Because those helpers also trim the
 * text, a typed "1.2.3" comes back as "1.2". The total is a field too, below the scrolling shares,
 * and typing there changes the share of this batch.
 */
import { ScrollView, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens, TOUCH_TARGET } from '@/app/core/theme'
import { TextField } from '@/app/kit/forms'
import { useJuteBagLabels } from '../useJuteBagLabels'
import { ROWS_MAX_HEIGHT } from './JuteBagWeights'
import { type JuteBagDialogArgs, type JuteBagEntry, THIS_BATCH, typeShare, typeTotal } from './juteBagEntry'

type ShareFieldsProps = { bag: JuteBagDialogArgs; entry: JuteBagEntry; onChange: (entry: JuteBagEntry) => void }

/** What each batch put into the bag, to be weighed together or one by one. */
export function ShareFields({ bag, entry, onChange }: ShareFieldsProps) {
  const copy = useShareFieldsCopy()
  // Called as a function and not used as a component: a component defined in here would be a new
  // type on each render, so React would remount the field and it would lose focus while typing.
  // The key also picks the share in the entry, so it has to be THIS_BATCH or the id of a row. With
  // shares of 12.5 and 3.2, typing 4 into the second makes the total 16.5.
  const renderField = (key: string, label: string) => (
    <WeightField
      key={key}
      label={label}
      value={entry.shares[key]}
      onChange={typed => onChange(typeShare(bag, entry, key, typed))}
    />
  )
  // Final rows are text, yet openEntry gave them a share as well, so they still count in the total
  // and in what a typed total leaves for this batch. Typing a total of 20 beside another share of
  // 3.2 gives this batch 16.8.
  return (
    <View>
      <Text variant="titleMedium" role="heading" style={styles.title}>
        {copy.title}
      </Text>
      <ScrollView style={styles.list} keyboardShouldPersistTaps="handled" nestedScrollEnabled>
        {renderField(THIS_BATCH, copy.thisBatchLabel)}
        {bag.rows.map(({ juteBagHarvestId: key, label, isFinal, weightInGrams = 0 }) =>
          isFinal ? <FinalWeight key={key} label={label} weightInGrams={weightInGrams} /> : renderField(key, label),
        )}
      </ScrollView>
      <WeightField
        label={copy.totalLabel}
        value={entry.total}
        onChange={typed => onChange(typeTotal(bag, entry, typed))}
      />
    </View>
  )
}

/**
 * Takes the stored grams and not the typed shares. The two agree because no field here writes the
 * share of a final row.
 */
function FinalWeight({ label, weightInGrams }: { label: string; weightInGrams: number }) {
  const { weightValue } = useJuteBagLabels()
  return (
    <View style={[styles.row, styles.final]}>
      <Text variant="bodyLarge" style={styles.label}>
        {label}
      </Text>
      <Text variant="bodyLarge">{weightValue(weightInGrams)}</Text>
    </View>
  )
}

/**
 * The value is text, so that a half typed "12." survives until the next digit. A missing share
 * falls back to an empty string, which keeps the field controlled.
 */
type WeightFieldProps = { label: string; value?: string; onChange: (typed: string) => void }

/** A weight that is typed in kilograms, beside what it belongs to. */
export function WeightField({ label, value = '', onChange }: WeightFieldProps) {
  // The visible label is not tied to the input, hence the same words as its aria-label. The
  // decimal input mode merely suggests a keyboard; what is kept of the text is decided by the
  // handler behind onChange.
  return (
    <View style={styles.row}>
      <Text variant="bodyLarge" style={styles.label}>
        {label}
      </Text>
      <TextField
        aria-label={label}
        inputMode="decimal"
        isDense
        unit={t('general.juteBags.kgLabel')}
        value={value}
        onChangeText={onChange}
        style={styles.field}
      />
    </View>
  )
}

const useShareFieldsCopy = () => ({
  title: t('general.juteBags.juteBag.weightTitle'),
  thisBatchLabel: t('general.juteBags.juteBag.thisBatchLabel'),
  totalLabel: t('general.juteBags.juteBag.totalLabel'),
})

/**
 * The list shares its height limit with the read-only weights, so both start to scroll at the same
 * point.
 */
const styles = StyleSheet.create({
  title: { fontWeight: '700' },
  list: { maxHeight: ROWS_MAX_HEIGHT },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.sm,
    paddingVertical: styleTokens.spacing.xs,
  },
  label: { flex: 1 },
  field: { width: '40%' },
  // In line with the weights in the fields.
  final: { minHeight: TOUCH_TARGET, paddingRight: styleTokens.spacing.md },
})
