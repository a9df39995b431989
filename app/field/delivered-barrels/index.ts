export { DeliveredBarrelsScreen } from './DeliveredBarrelsScreen'
