import { configureStore } from '@reduxjs/toolkit'
import { IS_DEV } from '../config'
import { clientFollower } from './clientFollower'
import { rootReducer } from './rootState'

/** The one store of the application. It starts anew with it; what must survive lies on the device. */
export const store = configureStore({
  reducer: rootReducer,
  // A browser's developer tools would show the tokens to whoever opens them.
  devTools: IS_DEV,
  middleware: getDefaultMiddleware => getDefaultMiddleware().prepend(clientFollower),
})
