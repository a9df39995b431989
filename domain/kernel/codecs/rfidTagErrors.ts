import { RuntimeError } from '../errors'

// None of these is an `InvalidArgument`: the parser turns every one of those into a parse failure.

/** The text, or the ids in it, could not be read. */
export class RfidTagParseFailure extends RuntimeError {}

/** The text belongs to another type of tag. */
export class RfidTagTypeMismatch extends RuntimeError {}

/** The text is damaged, or was copied from another tag. */
export class RfidTagSignatureMismatch extends RuntimeError {}
