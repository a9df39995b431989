export { AddJuteBagsDialog, useAddJuteBagsDialogController } from './AddJuteBagsDialog'
