import { ROUTES } from '@/app/core/routes'
import { ChoosePrinterScreen } from './ChoosePrinterScreen'
import { DebugModeScreen } from './DebugModeScreen'
import { FeaturesListScreen } from './FeaturesListScreen'
import { PrintPreviewScreen } from './PrintPreviewScreen'
import { PrintTestScreen } from './PrintTestScreen'
import { SignatureScreen } from './SignatureScreen'

/** The screens behind the logo. */
export const conceptRouter = {
  [ROUTES.FEATURES_LIST]: FeaturesListScreen,
  [ROUTES.CHOOSE_PRINTER_SCREEN]: ChoosePrinterScreen,
  [ROUTES.PRINT_TEST_SCREEN]: PrintTestScreen,
  [ROUTES.PRINT_PREVIEW_SCREEN]: PrintPreviewScreen,
  [ROUTES.SIGNATURE]: SignatureScreen,
  [ROUTES.DEBUG_MODE]: DebugModeScreen,
}
