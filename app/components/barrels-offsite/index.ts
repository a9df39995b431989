export { BarrelsOffsiteContent } from './BarrelsOffsiteContent'
