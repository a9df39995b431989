/*
 * Shows the name of a batch stage in the colours that the status badge uses for it. The heading
 * role sits on the wrapping View, and it is what lets assistive technology and the tests find it.
 */
import { type StyleProp, View, type ViewStyle } from 'react-native'
import { useAppTheme } from '@/app/core/theme'
import { StepTitle } from '@/app/kit/controls'
import type { BatchLocationType } from '@/domain/processing'
import { getBatchStatusColors } from '../BatchStatusBadge'
import { useBatchLabels } from '../useBatchLabels'

/** Stands above what belongs to one stage of a batch. */
export function BatchLocationHeading({ type, style }: { type: BatchLocationType; style?: StyleProp<ViewStyle> }) {
  const { locationLabel } = useBatchLabels()
  return (
    <View role="heading" style={style}>
      <StepTitle label={locationLabel(type)} colors={getBatchStatusColors(useAppTheme(), type)} />
    </View>
  )
}
