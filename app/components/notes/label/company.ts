/*
 * Holds the company's details and the closing lines that `fillGrnLabel` puts on a label unchanged.
 */
import type { GrnCompanyBlock } from '../../printing/grn-label'

// A printed line holds 44 characters.

export const GRN_COMPANY: GrnCompanyBlock = {
  lines: ['TAPRO COCOA', 'Buyers of wet cocoa', 'P.O. Box 118, Mbalmayo', 'Cameroon'],
  email: 'farmers@tapro.example',
  phone1: '+237 600 000 118',
  phone2: '+237 600 000 119',
}

/**
 * Each entry is one printed line, so a longer sentence is split by hand to fit the width.
 */
export const GRN_FOOTER: readonly string[] = [
  'Keep this note: you are paid by it.',
  'The money goes to the MoMo number above.',
  'Nobody may ask you for a gift',
  'for taking or measuring your cocoa.',
  'If somebody does, or a number is wrong,',
  'call us free of charge: 8000 0118',
  'Thank you for your cocoa!',
]
