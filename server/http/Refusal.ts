import { RuntimeError } from '@/domain'

/** Why a request is not done, with the HTTP status that says so. */
export class Refusal extends RuntimeError {
  constructor(
    readonly status: number,
    message: string,
  ) {
    super(message)
  }
}
