import { Grn } from '@/domain/collection'
import { type EntityManager, QrCodeParser, type ResultAsync } from '@/domain/kernel'
import { Batch, JUTE_BAG_TYPE_STANDARD, JuteBag, JuteBagsStorage } from '@/domain/processing'
import { startedClient } from './startedClient'

/** A printed code that somebody could hold before the camera. */
type NearbyCode = { label: string; text: string }

const MOST = 9
const byLabel = (label: string) => ({ '%labelNumber': label, $orderBy: ['labelNumber'], $limit: MOST }) as const

/** What carries a code with its own id. */
const labelled = (things: readonly (Batch | JuteBagsStorage)[]): NearbyCode[] =>
  things.map(({ _entityType: entityType, id: entityId, labelNumber: label }) => ({
    label,
    text: QrCodeParser.build({ qrCodeType: 'entity-id', entityType, entityId }),
  }))

const FINDERS = {
  Note: em =>
    em.findMany(Grn, { $orderBy: ['signedAt.datetime DESC'], $limit: MOST }).map(notes =>
      notes.map(note => ({
        label: note.getHumanReadableName(),
        text: QrCodeParser.build({ qrCodeType: 'grn', grnId: note.id, pricePerDryKg: note.pricePerDryKg }),
      })),
    ),
  Bag: (em, label) =>
    em
      .findMany(JuteBag, byLabel(label))
      // Bags made at the facility have no printed tie.
      .map(bags =>
        bags.map(({ labelNumber: text }) => ({ label: text, text })).filter(({ text }) => /^\d+$/.test(text)),
      ),
  // On no bag yet.
  Tie: em =>
    em
      .findMany(JuteBag, { juteBagType: JUTE_BAG_TYPE_STANDARD, $orderBy: ['labelNumber DESC'], $limit: 1 })
      .map(([latest]) =>
        Array.from({ length: MOST }, (_, index) => {
          const text = String(Number(latest?.labelNumber ?? 0) + index + 1).padStart(6, '0')
          return { label: text, text }
        }),
      ),
  Storage: (em, label) => em.findMany(JuteBagsStorage, byLabel(label)).map(labelled),
  Batch: (em, label) => em.findMany(Batch, byLabel(label)).map(labelled),
} satisfies Record<string, (em: EntityManager, label: string) => ResultAsync<NearbyCode[]>>

type CodeKind = keyof typeof FINDERS
export const CodeKinds: readonly [CodeKind, ...CodeKind[]] = ['Note', 'Bag', 'Tie', 'Storage', 'Batch']

/** The codes of one kind that lie around, by a part of their label. */
export const findCodes = async (kind: CodeKind, label = ''): Promise<readonly NearbyCode[]> => {
  const { em } = await startedClient()
  const codes = await FINDERS[kind](em, label)
  // Nobody is signed in, so nothing is known.
  return codes.unwrapOr([]).filter(code => code.label.includes(label))
}
