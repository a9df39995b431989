/*
 * Shows what a scanned tag names and lets a barrel be reset. The hook owns the reader and both
 * sheet controllers; the screen only places what they open: the info sheet, the reset question
 * that may follow it, and the dialog that tells of a failed reset. The body behind them is a fixed
 * hint on scanning.
 */
import { ScanListHeader } from '@/app/components/barrels'
import { DryingTableInfo } from '@/app/components/drying-tables'
import { NfcInfoSheet } from '@/app/components/tags'
import { TumblerInfo } from '@/app/components/tumblers'
import { useAppTheme } from '@/app/core/theme'
import { Screen, ScreenScroll } from '@/app/frame/screen'
import { DialogModal } from '@/app/kit/dialogs'
import { Barrel } from '@/domain/collection'
import type { BatchId } from '@/domain/processing'
import { Tumbler } from '@/domain/processing'
import { BarrelDetails } from '../BarrelDetails'
import { ResetBarrelDialog } from './ResetBarrelDialog'
import { useNfcInspect } from './useNfcInspect'
import type { InspectedEntity } from './useNfcTagInspect'

/** Where everybody can see what a tag names. */
export function NfcInspectScreen() {
  const { colors } = useAppTheme()
  // `actionLabel` is set only while a supervisor looks at a barrel that needs a reset.
  // `closeFailure` does more than hide the dialog: the reader stays off while `hasFailed` is true,
  // so closing also lets it start again.
  const { copy, guard, sheets, actionLabel, hasFailed, closeFailure, viewBatch } = useNfcInspect()
  return (
    <Screen
      guard={guard}
      title={copy.title}
      sheets={
        <>
          <NfcInfoSheet
            title={copy.infoTitle}
            controller={sheets.info}
            withTagActions={false}
            actionLabel={actionLabel}
            renderInfo={entity => <EntityInfo entity={entity} onBatchPress={viewBatch} />}
          />
          <ResetBarrelDialog controller={sheets.resetting} />
          <DialogModal
            visible={hasFailed}
            icon="alert-circle"
            iconColor={colors.error}
            title={copy.resetFailedError}
            confirmLabel={copy.okLabel}
            confirmButtonColor={colors.primary}
            onConfirm={closeFailure}
          />
        </>
      }
    >
      <ScreenScroll>
        <ScanListHeader type="other" title={copy.panelTitle} hint={copy.panelHint} />
      </ScreenScroll>
    </Screen>
  )
}

type EntityInfoProps = { entity: InspectedEntity; onBatchPress?: (batchId: BatchId) => void }

/**
 * Chosen by class. After barrel and tumbler the type leaves only a drying table, so a kind added
 * to `InspectedEntity` needs its own branch before the last line.
 */
function EntityInfo({ entity, onBatchPress }: EntityInfoProps) {
  if (entity instanceof Barrel) return <BarrelDetails barrel={entity} />
  if (entity instanceof Tumbler) return <TumblerInfo tumbler={entity} onBatchPress={onBatchPress} />
  return <DryingTableInfo dryingTable={entity} onBatchPress={onBatchPress} />
}
