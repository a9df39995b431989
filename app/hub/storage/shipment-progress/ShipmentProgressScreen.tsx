/*
 * Lays out the screen of one shipment: facts, totals and contents in the middle, the shipping
 * button below, and the dialogs that the actions open. State and handlers come from
 * useShipmentProgress, and the screen decides little more than what to show. While isPreparing is
 * false the menu, the footer and the add button are gone, but the contents and the notes can still
 * be opened.
 */
import { AllJuteBagsDialog } from '@/app/components/jute-bags'
import { t } from '@/app/core/texts'
import { Screen, ScreenActions } from '@/app/frame/screen'
import { CustomButton } from '@/app/kit/buttons'
import { AddJuteBagsDialog } from '../add-jute-bags'
import { EditShipmentNotesDialog, ShipmentConfirmDialog, ShipmentJuteBagDialog } from '../shipment-sheets'
import { ShipmentContents } from './ShipmentContents'
import { ShipmentFacts } from './ShipmentFacts'
import { ShipmentJuteBagsPanel } from './ShipmentJuteBagsPanel'
import { ShipmentProgressMenu } from './ShipmentProgressMenu'
import { useShipmentProgress } from './useShipmentProgress'

/** Where a shipment is filled, and leaves. */
export function ShipmentProgressScreen() {
  // What is left over gathers in on, which holds the handlers.
  const { title, guard, load, isPreparing, sheets, ...on } = useShipmentProgress()
  // The shipping button stays off until a loaded result holds at least one jute bag. The dialogs
  // are handed over whatever the load has brought, as the handlers open them through their
  // controllers.
  return (
    <Screen
      guard={guard}
      title={title}
      right={isPreparing && <ShipmentProgressMenu onCancelShipment={on.cancelShipment} />}
      load={load}
      failedLabel={t('hub.shipmentProgress.failedToLoadLabel')}
      footer={
        isPreparing && (
          <ScreenActions>
            <CustomButton
              label={t('hub.shipmentProgress.markAsShippedCta')}
              isDisabled={!load.result?.juteBags.length}
              onPress={on.markAsShipped}
            />
          </ScreenActions>
        )
      }
      sheets={
        <>
          <AllJuteBagsDialog controller={sheets.allJuteBags} />
          <ShipmentJuteBagDialog controller={sheets.juteBag} />
          <AddJuteBagsDialog controller={sheets.addJuteBags} />
          <EditShipmentNotesDialog controller={sheets.editNotes} />
          <ShipmentConfirmDialog controller={sheets.confirm} />
        </>
      }
    >
      {data =>
        data && (
          <ShipmentContents {...data} onBatchPress={on.viewBatch}>
            <ShipmentFacts shipment={data.shipment} isPreparing={isPreparing} onEditNotes={on.editNotes} />
            <ShipmentJuteBagsPanel
              count={data.juteBags.length}
              totalWeightInGrams={data.totalWeightInGrams}
              onViewAll={on.viewJuteBags}
              onAdd={isPreparing ? on.askForJuteBags : undefined}
            />
          </ShipmentContents>
        )
      }
    </Screen>
  )
}
