/** A path of the server's interface, with its parameters escaped. */
export const path = (parts: TemplateStringsArray, ...parameters: string[]): string =>
  String.raw({ raw: parts }, ...parameters.map(encodeURIComponent))
