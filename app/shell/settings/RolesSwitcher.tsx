/*
 * Shows the active role as a button that opens a menu of the person's roles. A choice is written
 * to the device and then to the store, from which the button and the check mark take the new role.
 * In the field a press only explains the lock, and the menu is not opened.
 */
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useDispatch, useSelector } from 'react-redux'
import { formatRoleName, storeActiveRole } from '@/app/core/session'
import { selectActiveRole, selectIsInField, selectUserRoles, setActiveRole } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { type AppTheme, Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { DropdownMenu, useDropdownMenu } from '@/app/kit/controls'
import { useCustomToast } from '@/app/kit/toasts'

/**
 * Shared by the menu and the button's anchor, which have to agree for the two to line up.
 */
const MENU_MIN_WIDTH = 220

/** Lets a person with several roles choose the one to work in. In the field the choice is locked. */
export function RolesSwitcher() {
  const dispatch = useDispatch()
  const theme = useAppTheme()
  const styles = getStyles(theme)
  const { showInfoToast } = useCustomToast()
  const roles = useSelector(selectUserRoles)
  const shownRole = useSelector(selectActiveRole)
  const isInField = useSelector(selectIsInField)
  // The hook joins two parts: `anchorRef` marks the view around the button, and `anchor` tells the
  // menu where to open.
  const { anchorRef, anchor, isOpen, open, close } = useDropdownMenu()

  const choose = async (role: string) => {
    // The device comes first. If writing fails, the role in use stays as it is, and the store does
    // not show a choice that the next start would not find.
    const stored = await storeActiveRole(role)
    // `RolesRouter` follows this value: a different role swaps the screens and leaves the field,
    // while choosing the same role again changes neither.
    if (stored.isOk()) dispatch(setActiveRole(role))
  }

  return (
    <>
      <View ref={anchorRef} collapsable={false} style={styles.anchor}>
        <TouchArea
          aria-expanded={isOpen}
          onPress={isInField ? () => showInfoToast(t('general.settings.roleLockedInFieldLabel')) : open}
          style={styles.switcher}
        >
          <Text variant="labelLarge" style={styles.role}>
            {formatRoleName(shownRole)}
          </Text>
          <Glyph
            name="chevron-down"
            size={20}
            color={isInField ? theme.colors.onSurfaceVariant : theme.colors.onSecondaryContainer}
          />
        </TouchArea>
      </View>
      <DropdownMenu
        isOpen={isOpen}
        anchor={anchor}
        onDismiss={close}
        minWidth={MENU_MIN_WIDTH}
        items={roles.map(role => ({
          label: formatRoleName(role),
          glyph: role === shownRole ? 'check' : undefined,
          isChosen: role === shownRole,
          // Nobody waits for the promise, so the role changes only when the write has finished.
          onPress: () => void choose(role),
        }))}
      />
    </>
  )
}

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    // As wide as the menu, so that it opens in the middle too.
    anchor: { minWidth: MENU_MIN_WIDTH, alignItems: 'center' },
    switcher: {
      minHeight: TOUCH_TARGET,
      flexDirection: 'row',
      alignItems: 'center',
      gap: styleTokens.spacing.sm,
      paddingHorizontal: styleTokens.spacing.md,
      borderRadius: styleTokens.radius.full,
      backgroundColor: colors.secondaryContainer,
    },
    role: { fontSize: 16, lineHeight: 24, color: colors.onSecondaryContainer },
  })
