/*
 * Puts a question with two answers about a damaged bag and passes the chosen one to the
 * controller. The sheet supplies the data and the answer callback, and the inner component turns
 * each button into one of the two result values. Discarding can't be pressed right away, while
 * fixing can.
 */
import { use } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { FormSheet, type ModalController, useHasStood, useModalController } from '@/app/kit/sheets'
import { SheetTitleId } from '@/app/kit/sheets/SheetTitleId'
import { wrappableLabelNumber } from '../useJuteBagLabels'

/**
 * The object and the type below share a name, so callers can import one thing and use it both as a
 * value and as a type. The type is derived from the object, here 'discard' | 'fix', and grows with
 * each entry added.
 */
export const ResolveJuteBagDamageResult = { Discard: 'discard', Fix: 'fix' } as const
export type ResolveJuteBagDamageResult = (typeof ResolveJuteBagDamageResult)[keyof typeof ResolveJuteBagDamageResult]

type ResolveJuteBagDamageDialogArgs = { labelNumber: string }
type Controller = ModalController<ResolveJuteBagDamageDialogArgs, ResolveJuteBagDamageResult>

export const useResolveJuteBagDamageDialogController = (): Controller => useModalController()

/** Asks whether a damaged jute bag is thrown away, or whole again. */
export function ResolveJuteBagDamageDialog({ controller }: { controller: Controller }) {
  // The sheet calls this function with the data, so the label number is read without a check for
  // null here.
  return (
    <FormSheet controller={controller}>
      {(data, onAnswer) => <Question labelNumber={data.labelNumber} onAnswer={onAnswer} />}
    </FormSheet>
  )
}

type QuestionProps = { labelNumber: string; onAnswer: (answer: ResolveJuteBagDamageResult) => void }

/**
 * A component of its own, so that its hooks run under its own lifetime and not inside the render
 * function of the sheet. One of them, useHasStood(1_000), is called within the JSX: keep it free
 * of conditions. Discard stays disabled until it returns true.
 */
function Question({ labelNumber, onAnswer }: QuestionProps) {
  const styles = getStyles(useAppTheme())
  const copy = useResolveJuteBagDamageDialogCopy()
  // No SheetHeader is used here, so the heading itself takes the id that is read from
  // SheetTitleId.
  return (
    <View style={styles.question}>
      <Text variant="headlineSmall" role="heading" nativeID={use(SheetTitleId)} style={styles.title}>
        {copy.title}
      </Text>
      <Text variant="bodyLarge" style={styles.subtitle}>
        {copy.subtitle(labelNumber)}
      </Text>
      <ButtonRow style={styles.answers}>
        <CustomButton
          variant="secondary"
          label={copy.discardCta}
          isDisabled={!useHasStood(1_000)}
          onPress={() => onAnswer(ResolveJuteBagDamageResult.Discard)}
        />
        <CustomButton label={copy.fixCta} onPress={() => onAnswer(ResolveJuteBagDamageResult.Fix)} />
      </ButtonRow>
    </View>
  )
}

const useResolveJuteBagDamageDialogCopy = () => ({
  title: t('general.juteBags.resolveDamage.title'),
  // A function, since the label number is known only to the component. The number goes through
  // wrappableLabelNumber before it is put into the sentence.
  subtitle: (labelNumber: string) =>
    t('general.juteBags.resolveDamage.subtitle', { labelNumber: wrappableLabelNumber(labelNumber) }),
  discardCta: t('general.juteBags.resolveDamage.discardCta'),
  fixCta: t('general.juteBags.resolveDamage.fixCta'),
})

/**
 * Depends on the theme for the colour of the subtitle, which is why it is called during render and
 * is not a constant.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    question: { alignItems: 'center', gap: styleTokens.spacing.md, paddingTop: styleTokens.spacing.md },
    title: { fontWeight: '700', textAlign: 'center' },
    subtitle: { width: '80%', textAlign: 'center', color: colors.onSurfaceVariant },
    answers: { alignSelf: 'stretch' },
  })
