/*
 * Holds the state of the application that belongs to no person: menu, network, field and theme. It
 * lives in memory and begins anew with the initial values; nothing here writes to the device.
 */
import { createSlice, type PayloadAction } from '@reduxjs/toolkit'
import { THEME_TYPE, type ThemeType } from '../theme/themeType'

type AppState = {
  isMenuOpen: boolean
  /** A driver is away from the facility. */
  isInField: boolean
  /** Null until the handset has told. */
  isNetworkConnected: boolean | null
  themeType: ThemeType
}

const initialState: AppState = {
  isMenuOpen: false,
  isInField: false,
  isNetworkConnected: null,
  themeType: THEME_TYPE.FACILITY,
}

export const appSlice = createSlice({
  name: 'appReducer',
  initialState,
  reducers: {
    // Takes only true or false, so the state never returns to null once the network is known.
    setIsNetworkConnected(state, { payload }: PayloadAction<boolean>) {
      state.isNetworkConnected = payload
    },
    // Flag and theme change in one action, so no render sees one without the other.
    enterField(state) {
      state.isInField = true
      state.themeType = THEME_TYPE.FIELD
    },
    leaveField(state) {
      state.isInField = false
      state.themeType = THEME_TYPE.FACILITY
    },
    openMenu(state) {
      state.isMenuOpen = true
    },
    closeMenu(state) {
      state.isMenuOpen = false
    },
  },
})

export const { setIsNetworkConnected, enterField, leaveField, openMenu, closeMenu } = appSlice.actions
