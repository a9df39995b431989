export { BarrelsInCarScreen } from './BarrelsInCarScreen'
