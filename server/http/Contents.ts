/** An answer that is a file and no JSON. */
export class Contents {
  constructor(
    readonly mimeType: string,
    readonly bytes: Uint8Array,
  ) {}
}
