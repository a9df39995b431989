/** What came of something that was held out to the handset. */
export type Outcome = 'taken' | 'missed'

type HoldOutOptions = {
  /** Hands it over and says so, if somebody wants it. */
  give: () => boolean
  /** Tells when somebody may want it. */
  subscribe: (listener: () => void) => () => void
  withinMs: number
}

/** As in life, what nobody asks for meanwhile is missed and not remembered. */
export const holdOut = ({ give, subscribe, withinMs }: HoldOutOptions): Promise<Outcome> =>
  new Promise(resolve => {
    const end = (outcome: Outcome) => {
      clearTimeout(leaving)
      unsubscribe()
      resolve(outcome)
    }
    const offer = () => {
      if (give()) end('taken')
    }
    const leaving = setTimeout(end, withinMs, 'missed')
    const unsubscribe = subscribe(offer)
    offer()
  })
