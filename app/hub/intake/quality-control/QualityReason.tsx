/*
 * Collects the reason for a status other than good: two ticks and a free note. The fields are
 * controlled by choice, and each edit goes to the parent as an update of one field, which the
 * parent has to merge into the rest.
 */
import { View } from 'react-native'
import { t } from '@/app/core/texts'
import { CheckBox } from '@/app/kit/buttons/CheckBox'
import { TextField } from '@/app/kit/forms'
import { BARREL_HARVEST_QUALITY_CONTROL_STATUS_FAIR } from '@/domain/collection'
import type { QualityChoice } from './qualityDecision'

/**
 * onTextInputFocus lets a parent react when the note gets focus, for instance by scrolling. It can
 * be left out.
 */
type QualityReasonProps = {
  choice: QualityChoice
  onChange: (changed: Partial<QualityChoice>) => void
  onTextInputFocus?: () => void
}

/** What is wrong with barrels that are not simply good. */
export function QualityReason({ choice, onChange, onTextInputFocus }: QualityReasonProps) {
  const copy = useQualityReasonCopy(choice)
  return (
    <View>
      <CheckBox
        label={copy.qualityLabel}
        isChecked={choice.isQualitySelected}
        onChange={isQualitySelected => onChange({ isQualitySelected })}
      />
      <CheckBox
        label={copy.damageLabel}
        isChecked={choice.isDamageSelected}
        onChange={isDamageSelected => onChange({ isDamageSelected })}
      />
      <TextField
        placeholder={copy.notePlaceholder}
        value={choice.note}
        onChangeText={note => onChange({ note })}
        onFocus={onTextInputFocus}
        multiline
      />
    </View>
  )
}

/**
 * Only the placeholder depends on the status: fair has its own, and any other status gets the one
 * for an escalation.
 */
const useQualityReasonCopy = ({ status }: QualityChoice) => ({
  qualityLabel: t('hub.qualityControl.harvestQualityControl.qualityReason.quality'),
  damageLabel: t('hub.qualityControl.harvestQualityControl.qualityReason.damage'),
  notePlaceholder:
    status === BARREL_HARVEST_QUALITY_CONTROL_STATUS_FAIR
      ? t('hub.qualityControl.harvestQualityControl.qualityReason.fairPlaceholder')
      : t('hub.qualityControl.harvestQualityControl.qualityReason.escalatedPlaceholder'),
})
