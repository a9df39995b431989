export { BarrelsSourceItem } from './BarrelsSourceItem'
export { useBarrelsSources } from './useBarrelsSources'
export { type BarrelSource, type BarrelSourceSets, BarrelSourceType, BarrelsSourceContext } from './vocabulary'
