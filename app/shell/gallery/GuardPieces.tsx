/*
 * Lets a person put the screen guard into its blocking states by hand. One status drives the
 * guard: Find and Save set a busy status that a timer takes away, while Fail sets an error that
 * stays until cancel or retry.
 */
import { useState } from 'react'
import { ScreenGuard, ScreenGuardBlockingStatus as Status } from '@/app/frame/guard'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { Section } from './Section'

const WORKS_FOR_MS = 2000

export function GuardPieces() {
  const [status, setStatus] = useState<Status>(Status.None)
  const clear = () => setStatus(Status.None)
  // Retry after Fail comes through here as well: Error becomes Loading, and 2000 ms later None.
  const work = (busyStatus: Status) => {
    setStatus(busyStatus)
    setTimeout(clear, WORKS_FOR_MS)
  }
  return (
    <Section title="Guard">
      <ScreenGuard status={status} onCancel={clear} onRetry={() => work(Status.Loading)}>
        <ButtonRow>
          <CustomButton label="Find" variant="secondary" onPress={() => work(Status.Geo)} />
          <CustomButton label="Save" variant="secondary" onPress={() => work(Status.Submit)} />
          <CustomButton label="Fail" variant="secondary" onPress={() => setStatus(Status.Error)} />
        </ButtonRow>
      </ScreenGuard>
    </Section>
  )
}
