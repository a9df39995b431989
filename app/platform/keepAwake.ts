import { activateKeepAwakeAsync, deactivateKeepAwake } from 'expo-keep-awake'

const NAME = 'scanning'

/** Keeps the display on, or lets it go dark again. A handset that refuses goes dark by itself: no more than that. */
export const setKeepAwake = (isOn: boolean): void => {
  const switched = isOn ? activateKeepAwakeAsync(NAME) : deactivateKeepAwake(NAME)
  switched.catch(() => {})
}
