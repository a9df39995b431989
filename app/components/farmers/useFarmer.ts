import { useNavigation } from '@react-navigation/native'
import { useSdkEntity } from '@/app/frame/queries'
import { useAlert } from '@/app/kit/dialogs/useAlert'
import { FARMER_STATUS_ACTIVE, Farmer, type FarmerId } from '@/domain/registry'

type UseFarmerOptions = {
  farmerId: FarmerId
  isOnline?: boolean
  runWhen?: boolean
  /** The way out when there is no such farmer. Without it, the screen is left for the one before. */
  goBack?: () => void
}

/** The farmer whom a screen is about. Only an active one may be visited. */
export const useFarmer = ({ farmerId, isOnline, runWhen, goBack }: UseFarmerOptions) => {
  const navigation = useNavigation()
  const tellNotFound = useAlert({
    title: 'field.farmerNotFound.alertTitle',
    message: 'field.farmerNotFound.alertMessage',
    buttons: [{ text: 'field.farmerNotFound.goBackButtonLabel', returnValue: undefined }],
  })
  // An answer that comes late must not take people away from where they are by then.
  const leave = () => {
    if (navigation.isFocused()) (goBack ?? navigation.goBack)()
  }

  const load = useSdkEntity(Farmer, {
    id: farmerId,
    isOnline,
    runWhen,
    filter: ({ status }) => status === FARMER_STATUS_ACTIVE,
    onNotFound: () => {
      if (navigation.isFocused()) void tellNotFound().then(leave)
    },
    onError: leave,
  })
  return { ...load, farmer: load.result }
}
