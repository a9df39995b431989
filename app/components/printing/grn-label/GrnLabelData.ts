export type GrnCompanyBlock = {
  lines: readonly string[]
  email: string
  phone1: string
  phone2: string
}

/** The harvests of one plot. */
export type GrnLabelPlot = {
  farmName: string
  plotId: string
  /** The table of barrels is printed only then. */
  hasBarrels: boolean
  barrelsHeader: readonly string[]
  barrelGroups: readonly { line: string }[]
  hasPartiallyFilled: boolean
  partiallyFilled?: string
}

/** What a printed goods received note says, in the words of its template. Every text is one line. */
export type GrnLabelData = {
  company: GrnCompanyBlock
  grnId: string
  date: string
  branch: string
  product: string
  region: string
  village: string
  farmerName: string
  /** The number to which the farmer's money goes. */
  momo: string
  farmerId: string
  evacuatedBy: string
  plots: readonly GrnLabelPlot[]
  totalDryWeight: string
  pricePerKg: string
  totalPrice: string
  footer: readonly string[]
  /** A picture as Base64 text or data URL. */
  signature?: string
  qrPayload: string
}
