import '@/app/shell/randomSource'
import { registerRootComponent } from 'expo'
import { AppRegistry } from 'react-native'
import { checkClassFields } from '@/app/shell/classFields'
import { Start } from '@/app/shell/Start'
import { expo } from '@/app.json'

checkClassFields()
// Expo's own host asks for "main". Any other one finds the application by its name.
AppRegistry.registerComponent(expo.name, () => Start)
registerRootComponent(Start)
