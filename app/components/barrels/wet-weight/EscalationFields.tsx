/*
 * Edits the reasons for an escalation without keeping them: the owner holds the value, and each
 * field hands back a whole new object in which only its own part differs.
 */
import { View } from 'react-native'
import { t } from '@/app/core/texts'
import { CheckBox } from '@/app/kit/buttons/CheckBox'
import { TextField } from '@/app/kit/forms'

type Reasons = { weightMismatch: boolean; damagedBarrel: boolean; qualityNotes: string }
type EscalationFieldsProps = { value: Reasons; onChange: (value: Reasons) => void }

/**
 * Where the dialog starts. It is shared between sheets, so it must not be changed in place.
 */
export const NO_REASONS: Reasons = { weightMismatch: false, damagedBarrel: false, qualityNotes: '' }

/** What is wrong with a barrel. */
export function EscalationFields({ value, onChange }: EscalationFieldsProps) {
  // `changed` comes last so that it wins over the old value: ticking a box keeps the notes and the
  // other box.
  const change = (changed: Partial<Reasons>) => onChange({ ...value, ...changed })
  return (
    <View>
      <CheckBox
        label={t('hub.wetWeightDialog.weightMismatchLabel')}
        isChecked={value.weightMismatch}
        onChange={weightMismatch => change({ weightMismatch })}
      />
      <CheckBox
        label={t('hub.wetWeightDialog.damagedBarrelLabel')}
        isChecked={value.damagedBarrel}
        onChange={damagedBarrel => change({ damagedBarrel })}
      />
      <TextField
        placeholder={t('hub.wetWeightDialog.qualityNotesPlaceholder')}
        value={value.qualityNotes}
        onChangeText={qualityNotes => change({ qualityNotes })}
        multiline
      />
    </View>
  )
}
