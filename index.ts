import '@/app/shell/randomSource'
import { registerRootComponent } from 'expo'
import { App } from '@/app/shell/App'
import { checkClassFields } from '@/app/shell/classFields'
import { openGallery } from '@/app/shell/gallery/openGallery'
import { openBesidePanel } from '@/app/shell/handset/openBesidePanel'

checkClassFields()
if (!openGallery() && !openBesidePanel()) registerRootComponent(App)
