import '@/app/shell/randomSource'
import { registerRootComponent } from 'expo'
import { AppRegistry } from 'react-native'
import { App } from '@/app/shell/App'
import { checkClassFields } from '@/app/shell/classFields'
import { openGallery } from '@/app/shell/gallery/openGallery'
import { openBesidePanel } from '@/app/shell/handset/openBesidePanel'
import { expo } from '@/app.json'

checkClassFields()
// Expo's own host asks for "main". Any other one finds the application by its name.
AppRegistry.registerComponent(expo.name, () => App)
if (!openGallery() && !openBesidePanel()) registerRootComponent(App)
