import { Alert as SystemAlert } from 'react-native'
import type { Alert } from './alertQueue'

/** Shows the system's alert. Resolves with the index of the pressed button. */
export const showAlert = ({ title, message, buttons }: Alert): Promise<number> =>
  new Promise(resolve => {
    const systemButtons = buttons.map((text, index) => ({ text, onPress: () => resolve(index) }))
    SystemAlert.alert(title, message, systemButtons, { cancelable: false })
  })
