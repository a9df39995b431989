/*
 * Turns a read tag into the barrel, tumbler or drying table it names. The text is decoded first,
 * then its kind decides which class loads the entity; a tag that cannot be decoded, another kind
 * or a failed load ends as an error. The reader gets this lookup, accepts whatever it finds, and
 * runs for as long as the trigger is on and the screen is mounted.
 */
import { useEffect } from 'react'
import { type TagContents, useTagReader } from '@/app/scanning'
import { Barrel } from '@/domain/collection'
import { errAsync, InvalidArgument, okAsync, type ResultAsync, RfidTagContents, RfidTagParser } from '@/domain/kernel'
import { DryingTable, Tumbler, withoutDeparted } from '@/domain/processing'

export type InspectedEntity = Barrel | Tumbler | DryingTable

const findEntityByTagContents = ({ text, uid }: TagContents): ResultAsync<InspectedEntity> =>
  RfidTagParser.decode(text, uid).asyncAndThen((contents): ResultAsync<InspectedEntity> => {
    if (RfidTagContents.isBarrel(contents)) return Barrel.loadById<Barrel>(contents.payload.barrelId)
    if (RfidTagContents.isTumbler(contents)) return Tumbler.loadById<Tumbler>(contents.payload.tumblerId)
    if (RfidTagContents.isDryingTable(contents)) {
      // `withoutDeparted` works on lists, so the table is wrapped and taken out again; should the
      // list come back empty, the table as loaded is used.
      return DryingTable.loadById<DryingTable>(contents.payload.dryingTableId).andThen(table =>
        withoutDeparted([table]).map(([seen = table]) => seen),
      )
    }
    return errAsync(new InvalidArgument('Nothing at the facility carries such a tag'))
  })

type InspectOptions = {
  startStopTrigger: boolean
  /** The next tag is read when it has ended. */
  onScanned: (entity: InspectedEntity) => Promise<void>
}

/** Reads the tags of what stands at the facility. Others are passed over without a word. */
export const useNfcTagInspect = ({ startStopTrigger, onScanned }: InspectOptions) => {
  const reader = useTagReader({ getEntity: findEntityByTagContents, accept: () => okAsync(), onAccept: onScanned })
  // Reading stops when the trigger goes off or the component unmounts. `reader` is a dependency,
  // so it must stay the same object between renders, or reading would stop and start each time.
  useEffect(() => {
    if (!startStopTrigger) return
    reader.start()
    return () => void reader.stop()
  }, [startStopTrigger, reader])
  return reader
}
