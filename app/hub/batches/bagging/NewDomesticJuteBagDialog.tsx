import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton, SegmentedButtons } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import type { JuteBag } from '@/domain/processing'
import { OpenBagList } from './OpenBagList'
import { useOpenPlasticBags } from './useOpenPlasticBags'

/** Without a bag a new one is wanted. */
type NewDomesticJuteBagDialogResult = { juteBag?: JuteBag }
type Controller = ModalController<object, NewDomesticJuteBagDialogResult>

export const useNewDomesticJuteBagDialogController = (): Controller => useModalController()

/** Asks whether domestic cocoa goes into a new plastic bag, or into which of those that are open. */
export function NewDomesticJuteBagDialog({ controller }: { controller: Controller }) {
  const { data, isOpen, opening, ref, resolve } = controller
  if (!data) return null
  return (
    <BottomSheet isOpen={isOpen} bottomSheetRef={ref} onBack={() => resolve()} scrolls={false}>
      <ChoiceForm key={opening} onAnswer={resolve} />
    </BottomSheet>
  )
}

function ChoiceForm({ onAnswer }: { onAnswer: (result?: NewDomesticJuteBagDialogResult) => void }) {
  const { colors } = useAppTheme()
  const copy = useNewDomesticJuteBagDialogCopy()
  const [mode, setMode] = useState<'new' | 'existing'>('new')
  const [selected, setSelected] = useState<JuteBag>()
  const openBags = useOpenPlasticBags()
  const cancel = () => onAnswer()
  return (
    <View style={styles.form}>
      <SheetHeader title={copy.title} onBack={cancel} />
      <SegmentedButtons buttons={copy.modes} selectedValue={mode} onSelect={setMode} />
      {mode === 'new' ? (
        <Text variant="bodyLarge" style={[styles.hint, { color: colors.onSurfaceVariant }]}>
          {copy.newHint}
        </Text>
      ) : (
        <OpenBagList load={openBags} selected={selected} onSelect={setSelected} />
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

const styles = StyleSheet.create({
  form: { flexShrink: 1, gap: styleTokens.spacing.normal },
  hint: { paddingVertical: styleTokens.spacing.xl, textAlign: 'center' },
})
