/*
 * Shows a sheet about any entity that carries an NFC tag and reports what the user chose. The
 * opener holds the controller, which brings the entity in and carries the answer out through
 * `resolve`. The sheet does none of the actions itself; whoever opened it acts on the
 * `NfcInfoResult`. What is shown of the entity comes from `renderInfo`, so the sheet needs to know
 * nothing but the tag status.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { PillButton } from '@/app/kit/buttons/PillButton'
import { BottomSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import { RFID_TAG_STATUS_OK, type RfidTagStatus } from '@/domain/kernel'
import { InfoItem } from '../barrels/barrel-info'
import { useNfcTagStatusCopy } from '../barrels/NfcTagStatusBadge'

export const NfcInfoResult = { WriteTag: 'writeTag', MarkTagDamaged: 'markTagDamaged', Action: 'action' } as const
/**
 * Shares its name with the object above, so one import serves as both the values and their union
 * type.
 */
export type NfcInfoResult = (typeof NfcInfoResult)[keyof typeof NfcInfoResult]

/**
 * The least an entity must have to be shown here.
 */
type WithTag = { rfidTagStatus: RfidTagStatus }

/**
 * The type parameter ties the data a caller opens the sheet with to what `renderInfo` receives.
 */
export const useNfcInfoController = <E extends WithTag>() => useModalController<E, NfcInfoResult>()

type NfcInfoSheetProps<E> = {
  title: string
  controller: ModalController<E, NfcInfoResult>
  renderInfo: (entity: E) => ReactNode
  /** Shows how the tag is, and what can be done about it. */
  withTagActions?: boolean
  /** One more thing that can be done. */
  actionLabel?: string
}

/** What is known of a thing that carries a tag. Closed without a choice, it answers nothing. */
export function NfcInfoSheet<E extends WithTag>({
  title,
  controller,
  renderInfo,
  withTagActions = true,
  actionLabel,
}: NfcInfoSheetProps<E>) {
  const { ref, isOpen, data: entity, resolve } = controller
  const copy = useNfcInfoSheetCopy()
  // Without an entity there is nothing to draw. The hooks stand above this line because React
  // needs them to run in the same order on each render.
  if (!entity) return null

  // Going back and the close button both end here, so a caller has to handle an undefined answer
  // as no choice.
  const close = () => resolve()
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={close}>
      <SheetHeader title={title} />
      <View style={styles.content}>
        {renderInfo(entity)}
        {withTagActions && (
          <TagStatusRow status={entity.rfidTagStatus} onMark={() => resolve(NfcInfoResult.MarkTagDamaged)} />
        )}
      </View>
      <ButtonRow>
        {withTagActions && (
          <CustomButton label={copy.writeTagCtaLabel} onPress={() => resolve(NfcInfoResult.WriteTag)} />
        )}
        {actionLabel && <CustomButton label={actionLabel} onPress={() => resolve(NfcInfoResult.Action)} />}
        <CustomButton label={copy.closeCtaLabel} variant="secondary" onPress={close} />
      </ButtonRow>
    </BottomSheet>
  )
}

/** Only a working tag can be reported as damaged: any other has to be written anew anyway. */
function TagStatusRow({ status, onMark }: { status: RfidTagStatus; onMark: () => void }) {
  // Calls the copy hook for itself, so the parent passes down no more than the status and the
  // handler.
  const copy = useNfcInfoSheetCopy()
  const { statusLabel } = useNfcTagStatusCopy()
  return (
    <View style={styles.tagRow}>
      <InfoItem icon="nfc" label={copy.tagStatusLabel} value={statusLabel(status)} style={styles.tagStatus} />
      {status === RFID_TAG_STATUS_OK && <PillButton label={copy.markDamagedCtaLabel} onPress={onMark} />}
    </View>
  )
}

const useNfcInfoSheetCopy = () => ({
  tagStatusLabel: t('general.nfcTags.infoSheet.tagStatusLabel'),
  writeTagCtaLabel: t('general.nfcTags.infoSheet.writeTagCta'),
  markDamagedCtaLabel: t('general.nfcTags.infoSheet.markDamagedCta'),
  closeCtaLabel: t('general.nfcTags.infoSheet.closeCta'),
})

/**
 * `tagStatus` takes the free width of its row, which pushes the pill button to the end.
 */
const styles = StyleSheet.create({
  content: { gap: styleTokens.spacing.md, paddingVertical: styleTokens.spacing.md },
  tagRow: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm },
  tagStatus: { flex: 1 },
})
