/*
 * Lets the user choose between a new bag and an open one, and answers through the controller. The
 * form holds the mode, the chosen bag and the load of open bags, while `OpenBagList` only shows
 * them and reports a press. There are three outcomes: no value for cancel, an empty object for a
 * new bag, and an object with `juteBag` for an existing one.
 */
import { useState } from 'react'
import { Keyboard, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton, SegmentedButtons } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { useHasRoomForTitle } from '@/app/kit/keyboard'
import { FormSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import type { JuteBag } from '@/domain/processing'
import { OpenBagList } from './OpenBagList'
import { useOpenPlasticBags } from './useOpenPlasticBags'

/** Without a bag a new one is wanted. */
type NewDomesticJuteBagDialogResult = { juteBag?: JuteBag }
/**
 * The sheet needs no data to open, hence the bare `object`.
 */
type Controller = ModalController<object, NewDomesticJuteBagDialogResult>

export const useNewDomesticJuteBagDialogController = (): Controller => useModalController()

/** Asks whether domestic cocoa goes into a new plastic bag, or into which of those that are open. */
export function NewDomesticJuteBagDialog({ controller }: { controller: Controller }) {
  // The sheet itself does not scroll, because the list inside is a `FlatList` with its own
  // scrolling.
  return (
    <FormSheet controller={controller} scrolls={false}>
      {(_, onAnswer) => <ChoiceForm onAnswer={onAnswer} />}
    </FormSheet>
  )
}

function ChoiceForm({ onAnswer }: { onAnswer: (result?: NewDomesticJuteBagDialogResult) => void }) {
  const { colors } = useAppTheme()
  const copy = useNewDomesticJuteBagDialogCopy()
  const [mode, setMode] = useState<'new' | 'existing'>('new')
  // Kept here and not in the list, which unmounts in `new` mode: going to `new` and back leaves
  // the bag chosen.
  const [selected, setSelected] = useState<JuteBag>()
  // Runs in either mode, as a hook cannot be called conditionally, so the load does not depend on
  // the list being mounted.
  const openBags = useOpenPlasticBags()
  const select = (juteBag: JuteBag) => {
    // Choosing ends the search, so the keyboard makes room for the title and the buttons again.
    Keyboard.dismiss()
    setSelected(juteBag)
  }
  // What is typed is looked for in the list, which must not vanish above the keyboard.
  const hasTitle = useHasRoomForTitle() || mode === 'new'
  // Must stay without an argument: `onAnswer({})` would be taken as a wish for a new bag.
  const cancel = () => onAnswer()
  return (
    <View style={styles.form}>
      <SheetHeader title={copy.title} onBack={cancel} style={!hasTitle && styles.hidden} />
      <SegmentedButtons
        buttons={copy.modes}
        selectedValue={mode}
        onSelect={setMode}
        style={!hasTitle && styles.hidden}
      />
      {mode === 'new' ? (
        <Text variant="bodyLarge" style={[styles.hint, { color: colors.onSurfaceVariant }]}>
          {copy.newHint}
        </Text>
      ) : (
        <OpenBagList load={openBags} selected={selected} onSelect={select} />
      )}
      <ButtonRow>
        <CustomButton variant="secondary" label={copy.cancelCtaLabel} onPress={cancel} />
        {mode === 'new' ? (
          <CustomButton label={copy.continueCtaLabel} onPress={() => onAnswer({})} />
        ) : (
          <CustomButton
            label={copy.selectCtaLabel}
            isDisabled={!selected}
            onPress={() => onAnswer({ juteBag: selected })}
          />
        )}
      </ButtonRow>
    </View>
  )
}

const useNewDomesticJuteBagDialogCopy = () => ({
  title: t('hub.batchProgress.newDomesticJuteBag.title'),
  modes: [
    { label: t('hub.batchProgress.newDomesticJuteBag.new'), value: 'new' },
    { label: t('hub.batchProgress.newDomesticJuteBag.existing'), value: 'existing' },
  ] as const,
  newHint: t('hub.batchProgress.newDomesticJuteBag.newHint'),
  cancelCtaLabel: t('hub.batchProgress.newDomesticJuteBag.cancelCta'),
  continueCtaLabel: t('hub.batchProgress.newDomesticJuteBag.continueCta'),
  selectCtaLabel: t('hub.batchProgress.newDomesticJuteBag.selectCta'),
})

/**
 * `hidden` takes the title and the mode buttons out of the layout but leaves them mounted.
 * `flexShrink` lets the form give way when height is short, so that the list shrinks and the
 * buttons keep their place.
 */
const styles = StyleSheet.create({
  form: { flexShrink: 1, gap: styleTokens.spacing.normal },
  hidden: { display: 'none' },
  hint: { paddingVertical: styleTokens.spacing.xl, textAlign: 'center' },
})
