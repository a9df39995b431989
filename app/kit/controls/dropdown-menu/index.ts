export { DropdownMenu } from './DropdownMenu'
export { useDropdownMenu } from './useDropdownMenu'
