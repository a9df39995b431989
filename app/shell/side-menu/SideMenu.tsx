import { ScrollView, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useDispatch, useSelector } from 'react-redux'
import { VERSION_LABEL } from '@/app/core/build-label'
import { navigate } from '@/app/core/routes'
import { formatRoleName } from '@/app/core/session'
import { closeMenu, selectActiveRole, selectUserProfile } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { MenuItem } from '@/app/kit/controls'
import { StatusAvatar } from '@/app/kit/headers/StatusAvatar'
import { STATUS_AVATAR_VARIANT } from '@/app/kit/headers/StatusPhoto'
import { menuItems } from './menuItems'
import { useIsOffered } from './useIsOffered'

/** Who is signed in, and the way to what every role needs now and then. */
export function SideMenu() {
  const dispatch = useDispatch()
  const { colors } = useAppTheme()
  const insets = useSafeAreaInsets()
  const activeRole = useSelector(selectActiveRole)
  const profile = useSelector(selectUserProfile)
  const isOffered = useIsOffered()

  return (
    <ScrollView
      contentContainerStyle={[
        styles.menu,
        { paddingTop: insets.top + styleTokens.spacing.lg, paddingBottom: insets.bottom + styleTokens.spacing.md },
      ]}
    >
      <View style={styles.person}>
        <StatusAvatar variant={STATUS_AVATAR_VARIANT.LARGE} pressable={false} />
        <Text variant="titleLarge" style={styles.name}>
          {profile?.fullName}
        </Text>
        <Text variant="bodyLarge" style={{ color: colors.onSurfaceVariant }}>
          {formatRoleName(activeRole)}
        </Text>
      </View>
      {menuItems
        .filter(({ route }) => isOffered(route))
        .map(({ route, text, icon }) => (
          <MenuItem
            key={route}
            label={t(text)}
            icon={icon(colors.onSurface)}
            onPress={() => {
              navigate(route)
              dispatch(closeMenu())
            }}
          />
        ))}
      <Text variant="labelSmall" style={[styles.version, { color: colors.onSurfaceVariant }]}>
        {VERSION_LABEL}
      </Text>
    </ScrollView>
  )
}

const styles = StyleSheet.create({
  menu: { flexGrow: 1, paddingHorizontal: styleTokens.spacing.normal },
  person: {
    gap: styleTokens.spacing.xs,
    paddingHorizontal: styleTokens.spacing.md,
    paddingBottom: styleTokens.spacing.lg,
  },
  name: { marginTop: styleTokens.spacing.sm },
  version: { marginTop: 'auto', paddingTop: styleTokens.spacing.lg, paddingHorizontal: styleTokens.spacing.md },
})
