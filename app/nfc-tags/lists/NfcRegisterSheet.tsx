import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'

/** Opened with nothing, it answers with what is to be registered. */
export type RegisterController<Registration> = ModalController<undefined, Registration>
export const useRegisterController = <Registration,>(): RegisterController<Registration> => useModalController()

type NfcRegisterSheetProps<Registration> = {
  controller: RegisterController<Registration>
  title: string
  /** What was filled in. Nothing while a part is missing or wrong. */
  registration?: Registration
  children: ReactNode
}

/** The frame of the sheets in which something new is registered. */
export function NfcRegisterSheet<Registration>(props: NfcRegisterSheetProps<Registration>) {
  const { controller, title, registration, children } = props
  const { ref, isOpen, resolve } = controller
  const cancel = () => resolve()
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={cancel}>
      <SheetHeader title={title} />
      <View style={styles.fields}>{children}</View>
      <ButtonRow>
        <CustomButton
          label={t('general.nfcTags.registerSheet.registerCta')}
          isDisabled={registration === undefined}
          onPress={() => resolve(registration)}
        />
        <CustomButton label={t('general.nfcTags.registerSheet.cancelCta')} variant="secondary" onPress={cancel} />
      </ButtonRow>
    </BottomSheet>
  )
}

const styles = StyleSheet.create({ fields: { gap: styleTokens.spacing.md, paddingVertical: styleTokens.spacing.md } })
