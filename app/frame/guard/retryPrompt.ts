type RetryAnswer = 'retry' | 'cancel' | 'left'

type Asker = { screen: object; receive: (answer: RetryAnswer) => void }

/** Several guards may fail over the same dead network. The person is asked once, and the answer goes to all of them. */
const createRetryPrompt = () => {
  let askers: readonly Asker[] = []
  const answerTo = (answered: readonly Asker[], answer: RetryAnswer) => {
    askers = askers.filter(asker => !answered.includes(asker))
    for (const { receive } of answered) receive(answer)
  }

  return {
    ask: (screen: object): Promise<RetryAnswer> =>
      new Promise(receive => {
        askers = [...askers, { screen, receive }]
      }),
    answer: (answer: 'retry' | 'cancel') => answerTo(askers, answer),
    /** Nobody sees the question of a screen that was left, so it must not wait for an answer. */
    leave: (screen: object) =>
      answerTo(
        askers.filter(asker => asker.screen === screen),
        'left',
      ),
  }
}

export const retryPrompt = createRetryPrompt()
