import type enUS from './en-US.json'

type Leaves<T> = { [K in keyof T & string]: T[K] extends string ? K : `${K}.${Leaves<T[K]>}` }[keyof T & string]

/** Every key of the text table, in its dotted form. A plural pair is looked up by its bare key. */
export type TextKey = Leaves<typeof enUS>
