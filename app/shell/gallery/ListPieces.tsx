/*
 * Shows a paged list inside a bottom sheet, with a slow source that fails once. The button opens
 * the sheet, which lets the pager run, and the pager reads pages from the shelf. Both the header
 * and the Select button close the sheet again.
 */
import { useMemo } from 'react'
import { Text } from 'react-native-paper'
import { usePager } from '@/app/frame/queries'
import { PagedList } from '@/app/frame/screen'
import { CustomButton } from '@/app/kit/buttons'
import { BottomSheet, SheetHeader, useModalController } from '@/app/kit/sheets'
import { asyncResult, err, ok, okAsync, RuntimeError, sleep } from '@/domain/kernel'
import { Section } from './Section'

const TOTAL = 45

/** Barrels, of which the second page cannot be read at first. */
const createShelf = () => {
  // Lives as long as the shelf: the first read past the first page fails and clears it, so trying
  // again succeeds.
  let isBroken = true
  return {
    pageSize: 20,
    count: () => okAsync(TOTAL),
    read: ({ offset, limit }: { offset: number; limit: number }) =>
      asyncResult(async () => {
        await sleep(500)
        if (offset > 0 && isBroken) {
          isBroken = false
          return err(new RuntimeError('The store is closed'))
        }
        // Cuts the last page short: at offset 40 with a limit of 20 it is min(20, 5) = 5, which
        // gives Barrel 41 to Barrel 45.
        const length = Math.min(limit, TOTAL - offset)
        return ok(Array.from({ length }, (_, index) => ({ id: `Barrel ${offset + index + 1}` })))
      }),
  }
}

export function ListPieces() {
  const sheet = useModalController<true>()
  // Must be kept between renders, since a new shelf would be broken again.
  const shelf = useMemo(createShelf, [])
  // Nothing needs reading while the sheet is closed, so the pager is tied to it being open.
  const pager = usePager({ name: 'ListPieces', runWhen: sheet.isOpen, ...shelf })
  const close = () => sheet.resolve()
  return (
    <Section title="Long list">
      <CustomButton label="Barrels" variant="secondary" onPress={() => void sheet.open(true)} />
      <BottomSheet isOpen={sheet.isOpen} bottomSheetRef={sheet.ref} onBack={close} scrolls={false} disableDynamicSizing>
        <SheetHeader title="Barrels" onClose={close} />
        <PagedList
          pager={pager}
          hint="No matching barrels found"
          renderRow={({ id }) => (
            <Text variant="bodyLarge" style={{ padding: 12 }}>
              {id}
            </Text>
          )}
        />
        <CustomButton label="Select" onPress={close} />
      </BottomSheet>
    </Section>
  )
}
