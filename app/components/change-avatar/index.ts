export { ChangeAvatarDialog, useChangeAvatarController } from './ChangeAvatarDialog'
