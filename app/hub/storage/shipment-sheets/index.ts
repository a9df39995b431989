export { EditShipmentNotesDialog, useEditShipmentNotesDialogController } from './EditShipmentNotesDialog'
export { ShipmentConfirmDialog, ShipmentConfirmType, useShipmentConfirmDialogController } from './ShipmentConfirmDialog'
export { ShipmentJuteBagDialog, useShipmentJuteBagDialogController } from './ShipmentJuteBagDialog'
