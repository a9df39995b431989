/*
 * Puts the things that lie over a screen within reach of a button: sheet, dialog, toasts, alert,
 * menu and guard. The sheet and the alert are awaited, and what they give back goes into the
 * answer shown on the screen; the menu items write to the same answer directly. The dialog and the
 * guard are driven by two flags, and confirming the dialog raises the guard. The dialog can be
 * asked for from the screen or from within the sheet, which shows one overlay above another.
 */
import { useState } from 'react'
import { View } from 'react-native'
import { Text } from 'react-native-paper'
import { ScreenGuard, ScreenGuardBlockingStatus as Status } from '@/app/frame/guard'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { IconButton } from '@/app/kit/buttons/IconButton'
import { DropdownMenu, LabelNumberSearch, useDropdownMenu } from '@/app/kit/controls'
import { DialogModal, useAlert } from '@/app/kit/dialogs'
import { WarningIcon } from '@/app/kit/icons'
import { BottomSheet, SheetHeader, useModalController } from '@/app/kit/sheets'
import { useCustomToast } from '@/app/kit/toasts'
import { Row, Section } from './Section'

export function OverlayPieces() {
  // The type is what open takes; the sheet reads it back as sheet.data, which may be absent, hence
  // the optional access in its text.
  const sheet = useModalController<{ barrel: string }>()
  // The anchor ref sits on a View around the button with collapsable off, because Android may
  // otherwise flatten such a View away and leave nothing to measure.
  const menu = useDropdownMenu()
  // Cancel is what sets this back to false; confirming changes hasFailed alone.
  const [isAsking, setIsAsking] = useState(false)
  // Shows the guard in its error state over the screen. Both retry and cancel just clear it.
  const [hasFailed, setHasFailed] = useState(false)
  // Holds the last outcome, whichever overlay it came from, so a later one replaces an earlier
  // one.
  const [answer, setAnswer] = useState('nothing yet')
  const [label, setLabel] = useState('')
  const { showInfoToast, showErrorToast } = useCustomToast()
  // Each button carries the returnValue that stands for it in code, so the answer does not depend
  // on the wording of its label.
  const showNfcAlert = useAlert({
    title: 'general.rfid.disabledDialog.title',
    message: 'general.rfid.disabledDialog.message',
    buttons: [
      { text: 'general.rfid.disabledDialog.cancelLabel', returnValue: 'cancel' },
      { text: 'general.rfid.disabledDialog.openSettingLabel', returnValue: 'settings' },
    ],
  })
  // Waits until some button calls sheet.resolve. Unscan gives 'unscan', the header gives 'close'
  // and going back gives 'back'; 'no choice' appears when the sheet ends with null or undefined.
  const openSheet = async () => setAnswer((await sheet.open({ barrel: 'KON-HAR-0412' })) ?? 'no choice')

  return (
    <Section title="Over the screen">
      <ButtonRow>
        <CustomButton label="Sheet" variant="secondary" onPress={openSheet} />
        <CustomButton label="Dialog" variant="secondary" onPress={() => setIsAsking(true)} />
      </ButtonRow>
      <ButtonRow>
        <CustomButton
          label="Toasts"
          variant="secondary"
          onPress={() => {
            // Both are fired in one press to show how two toasts at once get along.
            showInfoToast('Barrel KON-HAR-0412 is in your list')
            showErrorToast('Could not save: the barrel is in use by someone else')
          }}
        />
        <CustomButton label="Alert" variant="secondary" onPress={async () => setAnswer(await showNfcAlert())} />
      </ButtonRow>
      <Row>
        <Text>Answer: {answer}</Text>
        <View ref={menu.anchorRef} collapsable={false}>
          <IconButton glyph="dots-vertical" label="More" onPress={menu.open} />
        </View>
      </Row>

      <DropdownMenu
        isOpen={menu.isOpen}
        anchor={menu.anchor}
        onDismiss={menu.close}
        items={[
          { label: 'Synchronize now', onPress: () => setAnswer('synchronize') },
          { label: 'Reset the trip', onPress: () => setAnswer('reset'), isDestructive: true },
        ]}
      />
      <BottomSheet isOpen={sheet.isOpen} bottomSheetRef={sheet.ref} onBack={() => sheet.resolve('back')}>
        <SheetHeader title="Barrel scanned twice" onClose={() => sheet.resolve('close')} />
        <View style={{ gap: 12, paddingVertical: 16 }}>
          <View style={{ alignItems: 'center' }}>
            <WarningIcon />
          </View>
          <Text variant="bodyLarge" style={{ textAlign: 'center' }}>
            {sheet.data?.barrel} is in your list.{'\n'}What will you do with this barrel?
          </Text>
          <LabelNumberSearch value={label} onChange={setLabel} placeholder="Label Number" inBottomSheet />
          <CustomButton label="Ask" variant="secondary" onPress={() => setIsAsking(true)} />
        </View>
        <ButtonRow>
          <CustomButton label="Unscan" variant="secondary" onPress={() => sheet.resolve('unscan')} />
          <CustomButton label={'Keep it\nscanned'} onPress={() => sheet.resolve('keep')} />
        </ButtonRow>
      </BottomSheet>
      <DialogModal
        visible={isAsking}
        icon="logout"
        title="Log out?"
        content="Changes that are not synchronized yet stay on this handset."
        confirmLabel="Log out"
        onCancel={() => setIsAsking(false)}
        onConfirm={() => setHasFailed(true)}
      />
      <ScreenGuard
        status={hasFailed ? Status.Error : Status.None}
        onRetry={() => setHasFailed(false)}
        onCancel={() => setHasFailed(false)}
      />
    </Section>
  )
}
