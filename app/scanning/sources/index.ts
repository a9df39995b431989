export { BarrelsSourceItem } from './BarrelsSourceItem'
export { BarrelsSourceList } from './BarrelsSourceList'
export { useBarrelsSources } from './useBarrelsSources'
export { type BarrelSource, type BarrelSourceSets, BarrelSourceType, BarrelsSourceContext } from './vocabulary'
