import { createContext } from 'react'

/** Ties a sheet to its title, so that a screen reader says which sheet came up. */
export const SheetTitleId = createContext<string | undefined>(undefined)
