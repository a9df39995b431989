export { HubCleanDirtyBarrelsScreen } from './HubCleanDirtyBarrelsScreen'
export { HubDirtyBarrelsScreen } from './HubDirtyBarrelsScreen'
