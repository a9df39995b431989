/*
 * Climbs from the given navigation, itself included, to the nearest stack and aims the action at
 * its key; without a stack, or at index 0, nothing is dispatched.
 */
import { type NavigationProp, type ParamListBase, StackActions } from '@react-navigation/native'

type Navigation = NavigationProp<ParamListBase>

/** Closes every screen of the current stack but its first. */
export const returnToFirstScreen = (navigation: Navigation): void => {
  let navigator: Navigation | undefined = navigation
  while (navigator && navigator.getState().type !== 'stack') navigator = navigator.getParent()
  if (!navigator || navigator.getState().index === 0) return
  navigator.dispatch({ ...StackActions.popToTop(), target: navigator.getState().key })
}
