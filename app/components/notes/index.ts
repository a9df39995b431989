export { GRN_DIVIDER_HEIGHT, GRN_ROW_HEIGHT, GrnPlotGroup, useGrnPlotGroupCopy } from './GrnPlotGroup'
export { GrnStatusBadge, useGrnStatusBadgeCopy } from './GrnStatusBadge'
