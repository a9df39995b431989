import { useEffect } from 'react'
import { useGeolocation } from '@/app/frame/positioning'

/** Looks for satellites until their time has corrected the handset's clock. Draws nothing. */
export function ClockCheck() {
  const { start } = useGeolocation()
  useEffect(() => void start(), [start])
  return null
}
