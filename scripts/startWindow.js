import { AndroidConfig, withAndroidStyles } from 'expo/config-plugins.js'

/** What Android shows from the touch of the icon to the first screen. The project's template has a drawing grid there. */
export default function withStartWindow(config) {
  return withAndroidStyles(config, styles => {
    styles.modResults = AndroidConfig.Styles.assignStylesValue(styles.modResults, {
      add: true,
      parent: { name: 'Theme.App.SplashScreen', parent: 'AppTheme' },
      name: 'android:windowBackground',
      value: '@color/iconBackground',
    })
    return styles
  })
}
