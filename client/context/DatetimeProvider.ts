import { CDateTime } from '@/domain/kernel'

/** The clock that stamps events: the handset's, corrected by the satellites' time of the first position fix that knows it. */
export class DatetimeProvider {
  private static instance?: DatetimeProvider = undefined
  private correctionInMilliseconds = 0

  static getInstance(): DatetimeProvider {
    DatetimeProvider.instance ??= new DatetimeProvider()
    return DatetimeProvider.instance
  }

  setTimeCorrection(milliseconds: number): void {
    this.correctionInMilliseconds = milliseconds
  }

  getCurrentDateTime(): CDateTime {
    return CDateTime.now().plus(this.correctionInMilliseconds)
  }
}
