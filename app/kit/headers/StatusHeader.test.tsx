/*
 * Mounts StatusHeader with the real root reducer, theme and navigation container, finds its
 * buttons by their accessible names, and follows the effects in the markup and the store.
 */
import { NavigationContainer } from '@react-navigation/native'
import { configureStore } from '@reduxjs/toolkit'
import { act, cleanup, fireEvent, render, screen } from '@testing-library/react'
import { Provider } from 'react-redux'
import { afterEach, expect, it } from 'vitest'
import { setIsNetworkConnected } from '@/app/core/store/appSlice'
import { rootReducer } from '@/app/core/store/rootState'
import { ThemeProvider } from '@/app/core/theme'
import { StatusHeader } from './StatusHeader'

afterEach(cleanup)

it('lets the photo be pressed only with a network, and the menu button open and close the menu', () => {
  const store = configureStore({ reducer: rootReducer })
  render(
    <Provider store={store}>
      <ThemeProvider>
        <NavigationContainer>
          <StatusHeader />
        </NavigationContainer>
      </ThemeProvider>
    </Provider>,
  )
  // A function, so that each check looks the button up again and reads its present state.
  const isPhotoOff = () => screen.getByRole('button', { name: 'Settings' }).getAttribute('aria-disabled')
  expect(isPhotoOff()).toBe('true')
  // Inside act the header is drawn anew before the next check runs.
  act(() => void store.dispatch(setIsNetworkConnected(true)))
  expect(isPhotoOff()).not.toBe('true')

  const menu = screen.getByRole('button', { name: 'Menu' })
  fireEvent.click(menu)
  expect(store.getState().app.isMenuOpen).toBe(true)
  // The same button must now close, which works only if the header has seen the changed state.
  fireEvent.click(menu)
  expect(store.getState().app.isMenuOpen).toBe(false)
})
