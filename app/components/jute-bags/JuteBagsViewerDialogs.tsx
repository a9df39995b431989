/*
 * Mounts the five sheets for viewing jute bags side by side and binds each to its own controller.
 * The controllers are owned by the caller, which has to pass on those it got from the hook.
 */
import { AllJuteBagsDialog } from './AllJuteBagsDialog'
import { JuteBagDialog } from './bag-sheet/JuteBagDialog'
import { ReportJuteBagDamageDialog } from './damage/ReportJuteBagDamageDialog'
import { ResolveJuteBagDamageDialog } from './damage/ResolveJuteBagDamageDialog'
import { MoveJuteBagDialog } from './storages/MoveJuteBagDialog'
import type { useJuteBagsViewer } from './viewer/useJuteBagsViewer'

/**
 * Derived from what the hook returns, so a controller that is renamed or removed there fails the
 * type check here.
 */
type JuteBagsViewerDialogsProps = { controllers: ReturnType<typeof useJuteBagsViewer>['controllers'] }

/** The sheets that `useJuteBagsViewer` opens. */
export function JuteBagsViewerDialogs({ controllers }: JuteBagsViewerDialogsProps) {
  return (
    <>
      <AllJuteBagsDialog controller={controllers.allJuteBags} />
      <JuteBagDialog controller={controllers.juteBag} />
      <MoveJuteBagDialog controller={controllers.move} />
      <ReportJuteBagDamageDialog controller={controllers.reportDamage} />
      <ResolveJuteBagDamageDialog controller={controllers.resolveDamage} />
    </>
  )
}
