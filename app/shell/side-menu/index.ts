export { Drawer } from './Drawer'
export { SideMenu } from './SideMenu'
