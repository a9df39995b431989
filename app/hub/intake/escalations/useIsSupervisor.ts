import { useSelector } from 'react-redux'
import { selectUserRoles } from '@/app/core/store'

/** Whichever of their roles is active. */
export const useIsSupervisor = (): boolean => useSelector(selectUserRoles).includes('hub-supervisor')
