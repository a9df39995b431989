import { useSelector } from 'react-redux'
import { selectIsInField, selectIsNetworkConnected } from '@/app/core/store/selectors'

/** Whether a look-up may ask the server. On a trip it doesn't, even where there happens to be a network. */
export const useIsOnlineUnlessInField = (): boolean => {
  const isConnected = useSelector(selectIsNetworkConnected) === true
  return !useSelector(selectIsInField) && isConnected
}
