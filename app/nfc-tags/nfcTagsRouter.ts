import { ROUTES } from '@/app/core/routes'
import { NfcBarrelsScreen } from './barrels/NfcBarrelsScreen'
import { NfcDryingTablesScreen } from './drying-tables/NfcDryingTablesScreen'
import { NfcInspectScreen } from './inspect/NfcInspectScreen'
import { ManageNfcTagsScreen } from './manage/ManageNfcTagsScreen'
import { NfcTumblersScreen } from './tumblers/NfcTumblersScreen'
import { NfcWriteTagScreen } from './write/NfcWriteTagScreen'

/** All that is done with tags themselves. */
export const nfcTagsRouter = {
  [ROUTES.NFC_TAGS]: ManageNfcTagsScreen,
  [ROUTES.NFC_INSPECT]: NfcInspectScreen,
  [ROUTES.NFC_BARRELS]: NfcBarrelsScreen,
  [ROUTES.NFC_TUMBLERS]: NfcTumblersScreen,
  [ROUTES.NFC_DRYING_TABLES]: NfcDryingTablesScreen,
  [ROUTES.NFC_WRITE_TAG]: NfcWriteTagScreen,
}
