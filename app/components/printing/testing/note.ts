/*
 * Supplies the sample data for label tests: a filled-in note and a drawn signature. Barrels pass
 * through the same `summariseBarrels` that the label module exports, so the groups have the shape
 * the label expects. The signature is made separately and is not part of the note, which lets a
 * test print with or without it.
 */
import { encodePng } from '@/app/kit/pixels'
import { drawStrokes } from '@/app/kit/signature/drawStrokes'
import type { Point } from '@/app/kit/signature/strokes'
import { BARRELS_HEADER, type GrnLabelData, type GrnLabelPlot, spread, summariseBarrels } from '../grn-label'

type Barrels = Parameters<typeof summariseBarrels>[0]

/**
 * The estimate is 330 grams a litre, so 50 litres give 16500 grams.
 */
const barrel = (barrelType: Barrels[number]['barrelType'], harvestVolumeInLiters: number) => ({
  barrelType,
  harvestVolumeInLiters,
  dryWeightEstimationInGrams: 330 * harvestVolumeInLiters,
})

/**
 * The two flags are derived from the barrels, so they cannot contradict the lists beside them; a
 * plot without barrels gets `hasBarrels: false`.
 */
const plot = (farmName: string, plotId: string, barrels: Barrels): GrnLabelPlot => {
  const { groups, partiallyFilled } = summariseBarrels(barrels)
  return {
    farmName,
    plotId,
    hasBarrels: barrels.length > 0,
    barrelsHeader: BARRELS_HEADER,
    barrelGroups: groups,
    hasPartiallyFilled: partiallyFilled !== undefined,
    partiallyFilled,
  }
}

/** A note with everything that makes a label difficult. Its sums are made up. */
export const note: GrnLabelData = {
  company: { lines: ['TAPRO COCOA'], email: 'kumba@tapro.example', phone1: '600 000 001', phone2: '600 000 002' },
  grnId: '017f22e2-79b0-7cc3-98c4-dc0c0c07398f',
  date: '2025-03-14 09:05',
  branch: 'Kumba',
  product: 'Wet cocoa',
  region: '',
  village: 'Mukonje',
  farmerName: 'Ama_Ngo',
  momo: '237650000001',
  farmerId: 'dc0c0c07398f',
  evacuatedBy: '',
  plots: [
    plot('Ü_^~ & Söhne', '0c07398fdc0c', [
      barrel('standard', 50),
      barrel('standard2', 30),
      barrel('standard2', 50),
      barrel('small', 25),
      barrel('standard', 50),
      barrel('small', 12.5),
    ]),
    plot('Hill', '398fdc0c0c07', []),
    plot('River', '0c07dc0c398f', [barrel('standard', 50)]),
  ],
  totalDryWeight: spread('Total dry weight eq.:', '71.78 kg'),
  pricePerKg: spread('Price per kg:', '1500.00 XAF'),
  totalPrice: '1234567.89 XAF',
  footer: ['Thank you'],
  qrPayload: '$a_b',
}

/**
 * x runs from 30 to 561 and y stays between 40 and 200, so the whole line lies within the 600 x
 * 240 pad.
 */
const waves = Array.from({ length: 60 }, (_, index): Point => [30 + 9 * index, 120 + 80 * Math.sin(index / 3)])
const pad = { width: 600, height: 240, penWidth: 5, penColor: '#000000', backgroundColor: '#FFFFFF' } as const

export const drawSignature = () => encodePng(drawStrokes({ ...pad, strokes: [waves] }, 360))
