export { BarrelsOffsiteScreen } from './BarrelsOffsiteScreen'
