/*
 * Gathers the wording for shipments, borrowing grades from batches and weights from jute bags so
 * that they read alike.
 */
import { t } from '@/app/core/texts'
import { useBatchLabels } from '../batches/useBatchLabels'
import { useJuteBagLabels } from '../jute-bags'

/** How shipments are spoken of on every screen. */
export const useShipmentLabels = () => {
  const { gradeValue } = useBatchLabels()
  const { weightOrTonsValue } = useJuteBagLabels()
  return {
    gradeValue,
    weightOrTonsValue,
    juteBagsCountValue: (count: number) => t('hub.shipments.juteBagsValue', { count }),
    // Takes grams; `weightOrTonsValue` turns them into the text that is inserted.
    juteBagsValue: (count: number, grams: number) =>
      t('hub.shipmentProgress.juteBagsValue', { count, weight: weightOrTonsValue(grams) }),
  }
}
