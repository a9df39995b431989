export { HubCheckInProgressBar } from './HubCheckInProgressBar'
export { ScanProgressPanel } from './ScanProgressPanel'
