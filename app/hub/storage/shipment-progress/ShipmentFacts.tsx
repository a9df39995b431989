/*
 * Lists a shipment's title, grade, dates and notes as rows. Dates that do not apply are left out,
 * while the notes row stays even when it is empty, since its button is the way to add some.
 */
import { StyleSheet, View } from 'react-native'
import { BatchGradeRow, BatchInfoRow } from '@/app/components/batches'
import { t } from '@/app/core/texts'
import { type GlyphName, styleTokens } from '@/app/core/theme'
import { useFormatDate } from '@/app/frame/dates'
import type { CDateTime } from '@/domain/kernel'
import { SHIPMENT_STATUS_CANCELLED, type Shipment } from '@/domain/processing'

type ShipmentFactsProps = { shipment: Shipment; isPreparing: boolean; onEditNotes: () => void }

/** What is known of a shipment, beside its contents. */
export function ShipmentFacts({ shipment, isPreparing, onEditNotes }: ShipmentFactsProps) {
  const { title, grade, notes, createdAt, shippedAt, status } = shipment
  // One that somebody filled while it was cancelled goes on.
  const cancelledAt = status === SHIPMENT_STATUS_CANCELLED && !isPreparing ? shipment.cancelledAt : undefined
  // The notes button reads as add for missing or empty notes and as edit otherwise, and it is
  // offered whatever the status is.
  return (
    <View style={styles.facts}>
      <BatchInfoRow icon="tag-outline" label={t('hub.shipmentProgress.titleLabel')} value={title} />
      <BatchGradeRow grade={grade} />
      <DateRow icon="clock-outline" label={t('hub.shipmentProgress.createdLabel')} date={createdAt} />
      <DateRow icon="truck-outline" label={t('hub.shipmentProgress.shippedLabel')} date={shippedAt} />
      <DateRow icon="close-circle-outline" label={t('hub.shipmentProgress.cancelledLabel')} date={cancelledAt} />
      <BatchInfoRow
        icon="note-text-outline"
        label={t('hub.shipmentProgress.notesLabel')}
        value={notes}
        isTopAligned={notes !== ''}
        actionLabel={t(notes ? 'hub.shipmentProgress.editCta' : 'hub.shipmentProgress.addCta')}
        onActionPress={onEditNotes}
      />
    </View>
  )
}

/**
 * Renders nothing when the formatter gives no text, so callers can pass a date that may be
 * undefined: the cancelled row relies on this.
 */
function DateRow({ date, ...row }: { icon: GlyphName; label: string; date?: CDateTime }) {
  const value = useFormatDate().formatDate(date)
  return value ? <BatchInfoRow {...row} value={value} /> : null
}

const styles = StyleSheet.create({ facts: { gap: styleTokens.spacing.sm } })
