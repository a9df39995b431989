/*
 * Draws the steps of writing a tag as useNfcWriteTag reports them. The screen keeps no state: it
 * derives from the step which half of the stepper holds the panel and which dialog is visible. The
 * dialogs' buttons call back into the hook, which moves the step on, and so the picture changes.
 */
import { StyleSheet } from 'react-native'
import { Text } from 'react-native-paper'
import { ScanListHeader } from '@/app/components/barrels'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { Screen, ScreenScroll } from '@/app/frame/screen'
import { VerticalStepper } from '@/app/kit/controls'
import { DialogModal } from '@/app/kit/dialogs'
import { ErrorDialog } from '../ErrorDialog'
import { NfcWriteStep, useNfcWriteTag } from './useNfcWriteTag'

/** Where a tag gets the text that names what it stands on. */
export function NfcWriteTagScreen() {
  const { colors } = useAppTheme()
  const { copy, guard, step, isEmpty, labelNumber, error, closeError, confirm, scanAgain, leave } = useNfcWriteTag()
  // Done is reached when the record of the written tag has gone through, not at the moment the tag
  // itself is written.
  const isDone = step === NfcWriteStep.Done
  // Done still counts as the write stage, so the panel stays under the second step behind the
  // success dialog. In Scan and Confirm it stands under the first.
  const isWriteStage = step === NfcWriteStep.Write || isDone
  // One panel serves both steps of the stepper and is placed in exactly one of them at a time.
  const panel = <ScanListHeader type="other" title={copy.panelTitle} hint={copy.panelHint} isScanned={isDone} />
  // The colours of a step that has been reached. The first step has them from the start, the
  // second from Write onwards.
  const reached = { background: colors.primaryContainer, foreground: colors.onPrimaryContainer }

  return (
    <Screen
      guard={guard}
      title={copy.title}
      sheets={
        <>
          <DialogModal
            visible={step === NfcWriteStep.Confirm}
            icon={isEmpty ? 'check-circle' : 'alert-circle'}
            iconColor={colors.onSurface}
            title={copy.confirmTitle}
            cancelLabel={copy.confirmNo}
            confirmLabel={copy.confirmYes}
            confirmButtonColor={colors.primary}
            onCancel={scanAgain}
            onConfirm={confirm}
          />
          <DialogModal
            visible={isDone}
            icon="check-circle"
            iconColor={colors.onSurface}
            title={copy.successTitle}
            confirmLabel={copy.okCtaLabel}
            confirmButtonColor={colors.primary}
            onConfirm={leave}
          />
          <ErrorDialog error={error} onClose={closeError} />
        </>
      }
    >
      <ScreenScroll>
        {labelNumber && (
          <Text variant="headlineSmall" style={styles.label}>
            {copy.entityLabel(labelNumber)}
          </Text>
        )}
        <VerticalStepper
          steps={[
            { key: 'check', label: copy.checkStepLabel, content: isWriteStage ? undefined : panel, colors: reached },
            {
              key: 'write',
              label: copy.writeStepLabel,
              content: isWriteStage ? panel : undefined,
              colors: isWriteStage ? reached : undefined,
            },
          ]}
        />
      </ScreenScroll>
    </Screen>
  )
}

const styles = StyleSheet.create({ label: { fontWeight: '700', marginBottom: styleTokens.spacing.sm } })
