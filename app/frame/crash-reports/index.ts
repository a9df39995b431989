export type { Capture } from '@/app/core/crash-reports'
export { useSentry } from './useSentry'
