import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { BottomSheet, type ModalController, SheetHeader, useHasStood } from '@/app/kit/sheets'

type MoveSheetProps = {
  controller: Pick<ModalController<unknown, never>, 'ref' | 'isOpen' | 'resolve'>
  copy: Record<'cancelCtaLabel' | 'proceedCtaLabel' | 'backCtaLabel' | 'confirmCtaLabel', string>
  batchLabel: string
  title?: string
  /** What must be known before the batch can move. */
  children: ReactNode
  /** False for entries that scroll by themselves. */
  scrolls?: boolean
  canProceed: boolean
  onProceed: () => void
  /** Stands in the second step alone: the move as it will be. */
  transfer?: ReactNode
  onReturn: () => void
  onConfirm: () => void
}

/** Moves a batch in two steps: nothing is answered before people have seen where it will go. */
export function MoveSheet(props: MoveSheetProps) {
  const {
    controller,
    copy,
    batchLabel,
    title,
    children,
    scrolls = true,
    canProceed,
    onProceed,
    transfer,
    onReturn,
  } = props
  const cancel = () => controller.resolve()
  const isConfirming = Boolean(transfer)
  return (
    <BottomSheet
      // Each step comes up anew, so that a double tap on "Choose" doesn't press "Confirm".
      key={isConfirming ? 'confirm' : 'enter'}
      bottomSheetRef={controller.ref}
      isOpen={controller.isOpen}
      onBack={isConfirming ? onReturn : cancel}
      scrolls={isConfirming || scrolls}
    >
      {isConfirming ? (
        <View style={styles.step}>
          <Title text={batchLabel} />
          {transfer}
          <Answers {...props} />
        </View>
      ) : (
        <View style={styles.step}>
          {title && <Title text={title} />}
          {children}
          <ButtonRow>
            <CustomButton variant="secondary" label={copy.cancelCtaLabel} onPress={cancel} />
            <CustomButton label={copy.proceedCtaLabel} isDisabled={!canProceed} onPress={onProceed} />
          </ButtonRow>
        </View>
      )}
    </BottomSheet>
  )
}

function Answers({ copy, onReturn, onConfirm }: Pick<MoveSheetProps, 'copy' | 'onReturn' | 'onConfirm'>) {
  return (
    <ButtonRow>
      <CustomButton variant="secondary" label={copy.backCtaLabel} onPress={onReturn} />
      <CustomButton label={copy.confirmCtaLabel} isDisabled={!useHasStood(1_000)} onPress={onConfirm} />
    </ButtonRow>
  )
}

function Title({ text }: { text: string }) {
  const { colors } = useAppTheme()
  return <SheetHeader title={text} style={[styles.title, { borderColor: colors.outlineVariant }]} />
}

const styles = StyleSheet.create({
  step: { flexShrink: 1, gap: styleTokens.spacing.md },
  title: { borderBottomWidth: 1 },
})
