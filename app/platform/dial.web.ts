import { dialled } from './simulated/telephone'

/** A browser would leave the page for a telephone that it doesn't have. */
export const dial = (number: string): void => void dialled.push(number)
