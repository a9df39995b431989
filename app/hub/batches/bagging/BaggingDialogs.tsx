import { JuteBagsViewerDialogs } from '@/app/components/jute-bags'
import type { BaggingFlow } from './useBaggingFlow'

/** The sheets that `useBaggingFlow` opens. */
export function BaggingDialogs({ controllers }: Pick<BaggingFlow, 'controllers'>) {
  return <JuteBagsViewerDialogs controllers={controllers} />
}
