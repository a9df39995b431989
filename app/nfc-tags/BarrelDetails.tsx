import { BarrelInfo } from '@/app/components/barrels/barrel-info'
import { MarkedBarrelItem } from '@/app/components/barrels/sheets'
import type { Barrel } from '@/domain/collection'

/** Which barrel it is, and what is known of it. */
export function BarrelDetails({ barrel }: { barrel: Barrel }) {
  return (
    <>
      <MarkedBarrelItem barrel={barrel} />
      <BarrelInfo barrel={barrel} />
    </>
  )
}
