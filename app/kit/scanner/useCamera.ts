/*
 * Offers the camera permission request as a hook that returns the same object at every render.
 */
import { requestCamera } from '@/app/platform/camera'

const camera = { checkCameraPermission: requestCamera }

export const useCamera = () => camera
