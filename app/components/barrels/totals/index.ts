export { TotalActionList } from './TotalActionList'
export { TotalList } from './TotalList'
export { TotalListItem } from './TotalListItem'
