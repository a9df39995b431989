import { useRef, useState } from 'react'

/** What is wrong with a value. A missing one is wrong without a text: it needs no telling. */
export type FieldError = string
export const MISSING: FieldError = ''

type Values<Name extends string> = Record<Name, string>
/** Gives the first thing that is wrong with a field. */
type Check<Name extends string> = (value: string, values: Values<Name>) => FieldError | undefined

type FormOptions<Name extends string> = {
  checks: Record<Name, Check<Name>>
  /** What the fields hold at first, where they are not empty. */
  initial?: Partial<Values<NoInfer<Name>>>
  /** Fields whose value another one depends on: that one is checked along. */
  checkedAlong?: Partial<Record<NoInfer<Name>, NoInfer<Name>>>
}

/**
 * A few text fields that are checked when they are left, not while somebody is still typing. A field that shows an
 * error is checked at every change, so that the error goes as soon as it is mended.
 */
export function useForm<Name extends string>({ checks, initial = {}, checkedAlong = {} }: FormOptions<Name>) {
  const names = Object.keys(checks) as Name[]
  // Leaving a field and pressing the button can follow each other before the next drawing.
  const latest = useRef({
    values: Object.fromEntries(names.map(name => [name, initial[name] ?? ''])) as Values<Name>,
    errors: {} as Partial<Record<Name, FieldError>>,
  })
  const [, redraw] = useState({})

  const check = (checked: readonly Name[]) => {
    const { values, errors } = latest.current
    for (const name of checked) errors[name] = checks[name](values[name], values)
  }
  const withDependent = (name: Name) => [name, checkedAlong[name]].filter(other => other !== undefined)

  const change = (name: Name, text: string) => {
    const { values, errors } = latest.current
    values[name] = text
    if (errors[name] !== undefined) check(withDependent(name))
    redraw({})
  }
  const leave = (name: Name) => {
    const { values } = latest.current
    values[name] = values[name].trim()
    check(withDependent(name))
    redraw({})
  }

  return {
    values: latest.current.values,
    errors: latest.current.errors,
    /** What ties a `TextField` to the form. */
    field: (name: Name) => ({
      value: latest.current.values[name],
      error: latest.current.errors[name] ?? '',
      onChangeText: (text: string) => change(name, text),
      onBlur: () => leave(name),
    }),
    setError(name: Name, error: FieldError) {
      latest.current.errors[name] = error
      redraw({})
    },
    /** The trimmed values, or nothing while one of them is wrong. */
    submit(): Values<Name> | undefined {
      const { values, errors } = latest.current
      for (const name of names) values[name] = values[name].trim()
      check(names)
      redraw({})
      return names.every(name => errors[name] === undefined) ? { ...values } : undefined
    },
  }
}
