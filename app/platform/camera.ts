import { Camera } from 'expo-camera'
import { prepareCodeReader } from './codeReader'
import { simulatedCamera } from './simulatedCamera'

/** Asks for the camera when it may not be used yet. A handset without one answers like a refusal. */
export const requestCamera = async (): Promise<boolean> => {
  if (simulatedCamera) return true
  try {
    await prepareCodeReader()
    const { granted } = await Camera.getCameraPermissionsAsync()
    return granted || (await Camera.requestCameraPermissionsAsync()).granted
  } catch {
    return false
  }
}
