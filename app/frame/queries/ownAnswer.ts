import type { Load } from './useLoader'

/**
 * The load of something that belongs to its key, such as a farmer's photo: while the answer to another key is there, it
 * counts as none.
 */
export const ownAnswer = <Answer>(load: Load<Answer>, none: Answer): Load<Answer> =>
  load.isCurrent ? load : { ...load, result: none, hasAnswer: false }
