/*
 * Mounts the bagging dialogs next to each other and wires each to its controller from the flow.
 * Nothing is decided here: a dialog takes its data and returns its answer through that controller.
 * The jute bag viewer gets the whole set, the others one each.
 */
import { FindJuteBagDialog, JuteBagsViewerDialogs } from '@/app/components/jute-bags'
import { FinishBaggingDialog } from './FinishBaggingDialog'
import { NewDomesticJuteBagDialog } from './NewDomesticJuteBagDialog'
import { RecordRejectedWeightsDialog } from './RecordRejectedWeightsDialog'
import { ScanJuteBagDialog } from './ScanJuteBagDialog'
import type { BaggingFlow } from './useBaggingFlow'

/** The sheets that `useBaggingFlow` opens. */
export function BaggingDialogs({ controllers }: Pick<BaggingFlow, 'controllers'>) {
  return (
    <>
      <JuteBagsViewerDialogs controllers={controllers} />
      <ScanJuteBagDialog controller={controllers.scan} />
      <FindJuteBagDialog controller={controllers.find} />
      <NewDomesticJuteBagDialog controller={controllers.domestic} />
      <FinishBaggingDialog controller={controllers.finish} />
      <RecordRejectedWeightsDialog controller={controllers.rejected} />
    </>
  )
}
