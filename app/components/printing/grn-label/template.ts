import Mustache from 'mustache'
import type { GrnLabelData } from './GrnLabelData'

/**
 * The note from top to bottom. A line that begins with "#" steers the layout, every other one is printed; an empty one
 * takes no room.
 */
export const GRN_ZPL_TEMPLATE = `
#CENTER
#LOGO
#GAP
#BIG
GOODS RECEIVED NOTE
#NORMAL
#GAP
{{#company.lines}}
{{{.}}}
{{/company.lines}}
#GAP
EMAIL: {{{company.email}}}
#GAP
Cell no: {{{company.phone1}}} /
{{{company.phone2}}}
#GAP
#DASHED
#GAP
#CENTER
#QR
{{{grnId}}}
#GAP
#LEFT
Date: {{{date}}}
Branch: {{{branch}}}
Product: {{{product}}}
#GAP
#DASHED
#GAP
Farmer name:
{{{farmerName}}}
Region: {{{region}}}
Village: {{{village}}}
MoMo no: {{{momo}}}
Farmer ID: {{{farmerId}}}
#GAP
#DASHED
#GAP
Evacuated by:
{{{evacuatedBy}}}
#GAP
#GAP
#GAP
#DASHED
#GAP
{{#plots}}
Farm name: {{{farmName}}}
Plot ID: {{{plotId}}}
{{#hasBarrels}}
#GAP
{{#barrelsHeader}}
{{{.}}}
{{/barrelsHeader}}
#GAP
{{#barrelGroups}}
{{{line}}}
{{/barrelGroups}}
{{#hasPartiallyFilled}}
#GAP
{{{partiallyFilled}}}
{{/hasPartiallyFilled}}
{{/hasBarrels}}
#GAP
{{/plots}}
{{{totalDryWeight}}}
{{{pricePerKg}}}
#GAP
#RULE
#GAP
#LABEL Total price:
#HUGE
{{{totalPrice}}}
#NORMAL
#GAP
Farmer's Signature:
#SIGNATURE
#GAP
#DASHED
#GAP
#CENTER
#NORMAL
{{#footer}}
{{{.}}}
{{/footer}}
`

/** The lines of a note, layout commands among them. Blanks inside a line are columns of a table. */
export const grnLabelLines = (data: GrnLabelData): string[] =>
  Mustache.render(GRN_ZPL_TEMPLATE, data)
    .split('\n')
    .map(line => line.trim())
    .filter(line => line !== '')
