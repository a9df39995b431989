/*
 * Offers chips that narrow a list by the status of its tags; the chosen status lives with the
 * caller, who gets changes through onSelect.
 */
import type { StyleProp, ViewStyle } from 'react-native'
import { useNfcTagStatusCopy } from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import { FilterChips } from '@/app/kit/buttons'
import { RFID_TAG_STATUS_FAILED, RFID_TAG_STATUS_PENDING, type RfidTagStatus } from '@/domain/kernel'

/** What there is to do: nobody looks for the tags that work. */
const STATUSES = [RFID_TAG_STATUS_PENDING, RFID_TAG_STATUS_FAILED] as const

type NfcTagStatusFilterProps = {
  selected?: RfidTagStatus
  onSelect: (status: RfidTagStatus | undefined) => void
  style?: StyleProp<ViewStyle>
}

export function NfcTagStatusFilter(props: NfcTagStatusFilterProps) {
  const { statusLabel } = useNfcTagStatusCopy()
  // The first chip carries no value, which matches the undefined that selected and onSelect allow
  // for an unfiltered list.
  const chips = [
    { label: t('general.nfcTags.filter.all') },
    ...STATUSES.map(value => ({ label: statusLabel(value), value })),
  ]
  return <FilterChips<RfidTagStatus> chips={chips} {...props} />
}
