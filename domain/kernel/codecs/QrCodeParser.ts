/*
 * Turns four kinds of payload into text and back. Building goes by the payload's type, whereas
 * parsing has to tell the kind from the text alone and then passes it to that kind's reader. The
 * readers split at their separator, insist on exactly two parts and return failures as results.
 * Only a note carries a check text, computed from its data and the amount of its price.
 */
import { InvalidArgument } from '../errors'
import { combine, err, ok, type Result } from '../result'
import { compressUuid, decompressUuid } from '../values/compactUuid'
import { Money } from '../values/money'
import { isNumericString } from '../values/numbers'
import { validateUuid } from '../values/uuid'
import { CHECK_TEXT_LENGTH, checkText } from './checkText'
import type { QrCodeGrnPayload, QrCodePayload } from './qrCodePayload'

const ENTITY_ID_SEPARATOR = ':'
const LABEL_SEPARATOR = '='
const GRN_PREFIX = '$'
const GRN_DATA_SEPARATOR = ' '
const GRN_DATA_START = GRN_PREFIX.length + CHECK_TEXT_LENGTH

const INVALID_PAYLOAD = 'Invalid QR Code payload'

/** Builds the texts of printed QR codes and reads scanned ones. A code of no known form fails with `InvalidArgument`. */
export const QrCodeParser = {
  build(payload: QrCodePayload): string {
    switch (payload.qrCodeType) {
      case 'entity-id':
        return payload.entityType + ENTITY_ID_SEPARATOR + payload.entityId
      // Neither type nor label may hold a separator if the text is to be read back: a second
      // equals sign makes three parts, and a colon makes it an entity id.
      case 'entity-label':
        return payload.entityType + LABEL_SEPARATOR + payload.label
      case 'raw':
        return payload.labelNumber
      case 'grn':
        return buildGrn(payload)
    }
  },

  /** The order of the tests decides the kind: a note's text may hold any of the separators. */
  parse(text: string): Result<QrCodePayload> {
    // The label stays a text, so 000123 keeps its zeros.
    if (isNumericString(text)) return ok({ qrCodeType: 'raw', labelNumber: text })
    if (text.startsWith(GRN_PREFIX)) return parseGrn(text)
    if (text.includes(ENTITY_ID_SEPARATOR)) return parseEntityId(text)
    return parseEntityLabel(text)
  },
}

function buildGrn({ grnId, pricePerDryKg }: QrCodeGrnPayload): string {
  // The check covers this exact text, so price and id must be written the same way each time.
  const data = `${pricePerDryKg}${GRN_DATA_SEPARATOR}${compressUuid(grnId)}`
  return GRN_PREFIX + checkText(GRN_PREFIX, data, pricePerDryKg.amount) + data
}

function parseGrn(text: string): Result<QrCodePayload> {
  const check = text.slice(GRN_PREFIX.length, GRN_DATA_START)
  const data = text.slice(GRN_DATA_START)
  // A text that ends before the data leaves an empty string here, which splits into one part and
  // is refused.
  const parts = data.split(GRN_DATA_SEPARATOR)
  if (!isPair(parts)) return err(new InvalidArgument(INVALID_PAYLOAD, { payload: text }))

  const [price, id] = parts
  // Id and price are read before the check is compared, because the check needs the amount. An
  // unreadable note therefore reports what is unreadable, not a mismatch.
  return combine(decompressUuid(id), Money.fromStringRaw(price)).andThen(([grnId, pricePerDryKg]) =>
    check === checkText(GRN_PREFIX, data, pricePerDryKg.amount)
      ? ok<QrCodePayload>({ qrCodeType: 'grn', grnId, pricePerDryKg })
      : err(new InvalidArgument('Signature mismatch', { payload: text })),
  )
}

function parseEntityId(text: string): Result<QrCodePayload> {
  const parts = text.split(ENTITY_ID_SEPARATOR)
  if (!isPair(parts)) return err(new InvalidArgument(INVALID_PAYLOAD, { payload: text }))

  const [entityType, id] = parts
  return validateUuid(id).map((entityId): QrCodePayload => ({ qrCodeType: 'entity-id', entityType, entityId }))
}

function parseEntityLabel(text: string): Result<QrCodePayload> {
  const parts = text.split(LABEL_SEPARATOR)
  if (!isPair(parts)) return err(new InvalidArgument(INVALID_PAYLOAD, { payload: text }))

  const [entityType, label] = parts
  return ok({ qrCodeType: 'entity-label', entityType, label })
}

/**
 * Counts parts only; an empty one counts as well, so ":" followed by an id is a pair.
 */
const isPair = (parts: string[]): parts is [string, string] => parts.length === 2
