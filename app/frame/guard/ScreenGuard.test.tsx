/*
 * Checks how the guard is stacked over a dialog and a sheet that are open at the same time.
 * `Screen` keeps the names of the layers that were closed. Each back press must reach only the
 * topmost layer, whose callback adds its name and so uncovers the next.
 */
import { cleanup, fireEvent, render } from '@testing-library/react'
import { useState } from 'react'
import { afterEach, expect, it } from 'vitest'
import { DialogModal } from '@/app/kit/dialogs'
import { LayerHost } from '@/app/kit/layers'
import { BottomSheet, SheetHeader } from '@/app/kit/sheets'
import { Surroundings } from '@/app/kit/testing/Surroundings'
import { ScreenGuardBlockingStatus as Status } from './blockingStatus'
import { ScreenGuard } from './ScreenGuard'

// What is drawn has timers, which must not outlive the page.
afterEach(cleanup)

function Screen() {
  const [closed, setClosed] = useState<string[]>([])
  // Builds on the `closed` of the current drawing, so two closings without a redraw between them
  // would lose the first name.
  const close = (name: string) => () => setClosed([...closed, name])
  return (
    <ScreenGuard status={closed.includes('guard') ? Status.None : Status.Error} onCancel={close('guard')}>
      <DialogModal visible={!closed.includes('dialog')} title="Leave?" onCancel={close('dialog')} />
      <BottomSheet isOpen={!closed.includes('sheet')} onBack={close('sheet')}>
        <SheetHeader title="Barrel" />
      </BottomSheet>
    </ScreenGuard>
  )
}

it('lies over an open dialog and an open sheet, and the back button closes them from the top', () => {
  render(
    <Surroundings>
      <LayerHost>
        <Screen />
      </LayerHost>
    </Surroundings>,
  )
  // A covered layer counts as covered by lying in an inert element. With no layer left this gives
  // undefined.
  const topText = () =>
    [...document.querySelectorAll('[aria-modal]')].find(layer => !layer.closest('[inert]'))?.textContent
  const pressBack = () => fireEvent.keyDown(document, { key: 'Escape' })

  expect(topText()).toContain('Could not synchronize')
  pressBack()
  expect(topText()).toContain('Leave?')
  pressBack()
  expect(topText()).toContain('Barrel')
  pressBack()
  expect(topText()).toBeUndefined()
})
