/*
 * Joins StatusPhoto to the store, which supplies the photo's address and the network state.
 */
import { useSelector } from 'react-redux'
import { selectIsNetworkConnected, selectUserPhotoUrl } from '@/app/core/store/selectors'
import { StatusPhoto } from './StatusPhoto'

export { STATUS_AVATAR_VARIANT } from './StatusPhoto'

/**
 * With pressable false the handler is dropped and a plain picture remains; disabled keeps the
 * button but turns it off.
 */
type StatusAvatarProps = { variant?: string; onPress?: () => void; disabled?: boolean; pressable?: boolean }

/** The signed-in person, and whether there is a network. */
export function StatusAvatar({ variant, onPress, disabled, pressable = true }: StatusAvatarProps) {
  const photoUrl = useSelector(selectUserPhotoUrl)
  // Anything but true counts as offline.
  const isOnline = useSelector(selectIsNetworkConnected) === true
  return (
    <StatusPhoto
      variant={variant}
      photoUrl={photoUrl}
      isOnline={isOnline}
      isDisabled={disabled}
      onPress={pressable ? onPress : undefined}
    />
  )
}
