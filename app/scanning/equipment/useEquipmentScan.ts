import { useEffect, useRef, useState } from 'react'
import { Debug } from '@/app/core/config'
import { useSentry } from '@/app/frame/crash-reports'
import {
  type EntityId,
  ok,
  okAsync,
  type Result,
  type ResultAsync,
  RFID_TAG_TYPE_DRYING_TABLE,
  RFID_TAG_TYPE_TUMBLER,
  RfidTagParser,
} from '@/domain/kernel'
import { DryingTable, Tumbler } from '@/domain/processing'
import { type TagContents, useTagReader } from '../nfc'

type EquipmentScanOptions<Equipment> = {
  /** Reads while it is true. Without it the screen starts and stops by itself. */
  startStopTrigger?: boolean
  /** Whether it can be used here. Without a check everything can. */
  accept?: (equipment: Equipment) => Result<unknown>
  /** The next tag is read when it has ended. */
  onScanned: (equipment: Equipment) => unknown
  onRejected?: (equipment: Equipment, error: Error) => unknown
  onError?: (error: Error) => void
  onNfcDisabled?: () => void
}

type EquipmentKind<Equipment> = {
  /** For the log. */
  name: string
  /** Fails for the tag of anything else. */
  idOf: (contents: TagContents) => Result<EntityId>
  load: (id: EntityId) => ResultAsync<Equipment>
}

const accepted = ok()

/** Reads the tags of one kind of equipment, and passes over all others without a word. */
const useEquipmentScan = <Equipment>(
  hookName: string,
  { name, idOf, load }: EquipmentKind<Equipment>,
  options: EquipmentScanOptions<Equipment>,
) => {
  const { startStopTrigger, onError, onNfcDisabled } = options
  const { capture } = useSentry(hookName)
  const latest = useRef(options)
  latest.current = options
  /** Changes with every start and stop: what was read before may choose nothing any more. */
  const visit = useRef(0)

  const reader = useTagReader<Equipment>({
    getEntity(contents) {
      const mine = visit.current
      const log = Debug.logger(hookName)
      return idOf(contents)
        .andTee(id => log('Payload parsed', id))
        .asyncAndThen(id =>
          load(id)
            .andTee(found => log(`${name} found by payload`, found))
            .orTee(error => log(`${name} not found by payload`, error)),
        )
        .map(found => (mine === visit.current ? found : undefined))
    },
    accept: equipment => okAsync().andThen(() => latest.current.accept?.(equipment) ?? accepted),
    onAccept: async equipment => latest.current.onScanned(equipment),
    onReject: async (equipment, error) => latest.current.onRejected?.(equipment, error),
    onError,
    onNfcDisabled,
  })

  const [scan] = useState(() => {
    let stopping: Promise<unknown> = Promise.resolve()
    return {
      async start(): Promise<void> {
        const mine = ++visit.current
        await stopping
        if (mine === visit.current) reader.start()
      },
      stop(): Promise<unknown> {
        visit.current++
        stopping = reader.stop().catch(error => capture(error, { section: 'stop' }))
        return stopping
      },
    }
  })

  useEffect(() => {
    if (!startStopTrigger) return
    void scan.start()
    return () => void scan.stop()
  }, [scan, startStopTrigger])
  useEffect(() => () => void scan.stop(), [scan])

  return scan
}

const tumblers: EquipmentKind<Tumbler> = {
  name: 'Tumbler',
  idOf: ({ text, uid }) =>
    RfidTagParser.decodeByType(RFID_TAG_TYPE_TUMBLER, text, uid).map(({ payload }) => payload.tumblerId),
  load: id => Tumbler.loadById<Tumbler>(id),
}

const dryingTables: EquipmentKind<DryingTable> = {
  name: 'Table',
  idOf: ({ text, uid }) =>
    RfidTagParser.decodeByType(RFID_TAG_TYPE_DRYING_TABLE, text, uid).map(({ payload }) => payload.dryingTableId),
  load: id => DryingTable.loadById<DryingTable>(id),
}

export const useTumblerScan = (options: EquipmentScanOptions<Tumbler>) =>
  useEquipmentScan('useTumblerScan', tumblers, options)

export const useDryingTableScan = (options: EquipmentScanOptions<DryingTable>) =>
  useEquipmentScan('useDryingTableScan', dryingTables, options)
