/*
 * Draws the side menu: the person with their active role, the entries they may use, and the
 * version label at the bottom. The entries come from the fixed list in menuItems, and useIsOffered
 * filters it by role, permissions and whether the person is in the field. Pressing an entry
 * navigates and closes the menu through the store.
 */
import { ScrollView, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useDispatch, useSelector } from 'react-redux'
import { VERSION_LABEL } from '@/app/core/build-label'
import { hasScreen, navigate, ROUTES, type RouteName } from '@/app/core/routes'
import { formatRoleName } from '@/app/core/session'
import { useSdkPermissions } from '@/app/core/session/useSdkPermissions'
import { closeMenu, selectActiveRole, selectIsInField, selectUserProfile } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { MenuItem } from '@/app/kit/controls'
import { STATUS_AVATAR_VARIANT, StatusAvatar } from '@/app/kit/headers/StatusAvatar'
import { USER_ROLE_FIELD_AGENT } from '@/domain/kernel'
import { menuItems } from './menuItems'

/** Who is signed in, and the way to what every role needs now and then. */
export function SideMenu() {
  const dispatch = useDispatch()
  const { colors } = useAppTheme()
  const insets = useSafeAreaInsets()
  const activeRole = useSelector(selectActiveRole)
  const profile = useSelector(selectUserProfile)
  // A hook that returns a predicate. The hooks inside it run once per render here, and the filter
  // below may then call the result for each entry without breaking the rules of hooks.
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
              // Two separate steps: navigate changes the screen, and the menu's open state lives
              // in the store, so it needs an action of its own to close.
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

/** Each role has screens of its own, and some of them are only for those who may do the work there. */
const useIsOffered = () => {
  const { canRegisterBarrels, canRegisterTumblers, canRegisterDryingTables } = useSdkPermissions()
  // One permission out of the three is enough. Somebody who may register tumblers but neither
  // barrels nor drying tables still gets the tags entry.
  const mayRegister = canRegisterBarrels || canRegisterTumblers || canRegisterDryingTables
  const isFieldAgent = useSelector(selectActiveRole) === USER_ROLE_FIELD_AGENT
  const isInField = useSelector(selectIsInField)

  return (route: RouteName): boolean => {
    // Leaves this entry to field agents who are not in the field. A driver fails on the first half
    // of the condition, a field agent in the field on the second.
    if (route === ROUTES.BARRELS_OFFSITE && (!isFieldAgent || isInField)) return false
    // These two conditions can only take an entry away. A route that passes both still needs
    // hasScreen to agree.
    if (route === ROUTES.NFC_TAGS && !mayRegister) return false
    return hasScreen(route)
  }
}

/**
 * flexGrow lets the content fill a tall window, and the version's automatic top margin then takes
 * up the free space and pushes it to the bottom. When the entries need more room than there is,
 * that margin shrinks to nothing and the menu scrolls.
 */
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
