import { useState } from 'react'
import { t } from '@/app/core/texts'
import { TextField } from '@/app/kit/forms'

type RejectionReasonFieldProps = { reason: string; onChange: (reason: string) => void }

/** Why a farmer's cocoa is not taken. People are told that it must be said once they go on without it. */
export function RejectionReasonField({ reason, onChange }: RejectionReasonFieldProps) {
  const [isMissing, setIsMissing] = useState(false)
  const change = (text: string) => {
    setIsMissing(false)
    onChange(text)
  }
  return (
    <TextField
      label={t('field.farmerPickupRejected.reasonInputLabel')}
      value={reason}
      onChangeText={change}
      onBlur={() => setIsMissing(reason.trim() === '')}
      autoCapitalize="sentences"
      error={isMissing ? t('field.farmerPickupRejected.errorMessage') : ''}
    />
  )
}
