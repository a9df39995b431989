/** A blank before a comma belongs to the name, a blank after it doesn't. */
export const channelsOf = (list: string | undefined): ReadonlySet<string> => new Set(list?.split(/,\s*/))

export const createChannelLogger = (channels: ReadonlySet<string>) => {
  const isEnabledFor = (channel: string) => channels.has(channel)
  const log = (channel: string, message: string, ...values: unknown[]) => {
    if (isEnabledFor(channel)) console.log(`[${channel}] ${message}`, ...values)
  }
  const logger =
    (channel: string) =>
    (message: string, ...values: unknown[]) =>
      log(channel, message, ...values)
  return { isEnabledFor, log, logger }
}
