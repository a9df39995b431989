/*
 * Draws the settings screen: the person's avatar, name and role, then rows for changing the
 * password and logging out, and a menu that holds the reset. Logging out and resetting each pass
 * through a question first; a confirmed answer goes to useWaysOut, which does the work and reports
 * through isLeaving. While that is true, ScreenGuard gets the Submit status. Changing the avatar
 * runs apart from this, through one controller shared by the avatar's press handler and
 * ChangeAvatarDialog.
 */
import { useNavigation } from '@react-navigation/native'
import { useState } from 'react'
import { ScrollView, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useSelector } from 'react-redux'
import { ChangeAvatarDialog, useChangeAvatarController } from '@/app/components/change-avatar'
import { navigate, ROUTES } from '@/app/core/routes'
import { formatRoleName } from '@/app/core/session'
import { selectActiveRole, selectUserProfile, selectUserRoles } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { ScreenGuard, ScreenGuardBlockingStatus } from '@/app/frame/guard'
import { IconButton } from '@/app/kit/buttons/IconButton'
import { DropdownMenu, useDropdownMenu } from '@/app/kit/controls'
import { DialogModal } from '@/app/kit/dialogs'
import { Avatar } from '@/app/kit/headers/Avatar'
import { RolesSwitcher } from './RolesSwitcher'
import { SettingsRow } from './SettingsRow'
import { useWaysOut } from './useWaysOut'

export function SettingsScreen() {
  const copy = useSettingsScreenCopy()
  const { colors } = useAppTheme()
  const insets = useSafeAreaInsets()
  // The larger of the two wins, they are not added up. With a top inset of 0 the header still
  // keeps spacing.md above it, and an inset taller than spacing.md replaces that spacing.
  const paddingTop = Math.max(insets.top, styleTokens.spacing.md)
  const navigation = useNavigation()
  const profile = useSelector(selectUserProfile)
  const activeRole = useSelector(selectActiveRole)
  // Somebody with exactly one role, or none, gets the role as plain text, as there is nothing to
  // switch between. RolesSwitcher takes its place from two roles on.
  const hasSeveralRoles = useSelector(selectUserRoles).length > 1
  // One controller serves both ends: a press on the avatar calls open, and ChangeAvatarDialog at
  // the bottom of the tree reads the same object. A second call of the hook for the dialog would
  // give it state of its own that the avatar's press doesn't reach.
  const avatarController = useChangeAvatarController()
  // The anchor ref sits on a plain wrapper View, which needs collapsable={false}. Android may
  // otherwise flatten such a View out of the native tree, and the ref would have nothing native to
  // measure.
  const menu = useDropdownMenu()
  // Names the question that is being asked, and undefined means none. Both dialogs compare against
  // this single value, so they can't be visible together.
  const [question, setQuestion] = useState<'logout' | 'reset'>()
  // Both functions return at once and do their work in the background, so nothing here can await
  // them. isLeaving turns true when either starts and false when it ends, even on failure. A
  // second call that sees it true does nothing.
  const { isLeaving, logOut, reset } = useWaysOut()
  // With || an empty string becomes undefined just as null does. The press handler below compares
  // with undefined to decide on the delete button, so '' must not get through: it would offer to
  // delete a photo that isn't there.
  const photoUrl = profile?.photoUrl || undefined

  return (
    <View role="main" style={[styles.screen, { paddingTop, backgroundColor: colors.background }]}>
      <View style={styles.header}>
        <IconButton glyph="arrow-left" label="Back" size={28} onPress={navigation.goBack} />
        <View ref={menu.anchorRef} collapsable={false}>
          <IconButton glyph="dots-vertical" label="More" onPress={menu.open} />
        </View>
      </View>
      <ScrollView contentContainerStyle={{ paddingBottom: insets.bottom + styleTokens.spacing.lg }}>
        <View style={styles.person}>
          <Avatar
            photoUrl={photoUrl}
            onPress={() => void avatarController.open({ withDeleteButton: photoUrl !== undefined })}
          />
          <Text variant="headlineMedium" role="heading" style={styles.name}>
            {profile?.fullName}
          </Text>
          {hasSeveralRoles ? <RolesSwitcher /> : <Text variant="bodyLarge">{formatRoleName(activeRole)}</Text>}
        </View>
        <Text variant="titleMedium" role="heading" style={styles.section}>
          {copy.titleLabel}
        </Text>
        <SettingsRow
          glyph="key-outline"
          label={copy.changePasswordLabel}
          opensScreen
          onPress={() => navigate(ROUTES.CHANGE_PASSWORD)}
        />
        <SettingsRow glyph="logout" label={copy.logoutLabel} onPress={() => setQuestion('logout')} />
      </ScrollView>

      <DropdownMenu
        isOpen={menu.isOpen}
        anchor={menu.anchor}
        onDismiss={menu.close}
        items={[
          {
            label: copy.resetAndLogoutLabel,
            glyph: 'database-remove-outline',
            // Only asks. Nothing is erased until the dialog for 'reset' is confirmed.
            onPress: () => setQuestion('reset'),
          },
        ]}
      />
      <DialogModal
        visible={question === 'reset'}
        icon="database-remove-outline"
        title={copy.resetDialogTitleLabel}
        content={copy.resetDialogContentLabel}
        cancelLabel={copy.resetDialogCancelLabel}
        onCancel={() => setQuestion(undefined)}
        confirmLabel={copy.resetDialogConfirmLabel}
        onConfirm={() => {
          // Takes the question away in the same step that starts the reset, since reset doesn't
          // wait for its work to finish. From here on isLeaving stands for the progress, by way of
          // ScreenGuard.
          setQuestion(undefined)
          reset()
        }}
      />
      <DialogModal
        visible={question === 'logout'}
        icon="logout"
        title={copy.logoutDialogTitleLabel}
        content={copy.logoutDialogContentLabel}
        cancelLabel={copy.logoutDialogCancelLabel}
        onCancel={() => setQuestion(undefined)}
        confirmLabel={copy.logoutDialogConfirmLabel}
        onConfirm={logOut}
      />
      <ChangeAvatarDialog controller={avatarController} />
      <ScreenGuard status={isLeaving ? ScreenGuardBlockingStatus.Submit : ScreenGuardBlockingStatus.None} />
    </View>
  )
}

/**
 * Calls t anew on each render instead of holding the texts in module constants, so they are looked
 * up when the screen is drawn and not when the module loads.
 */
const useSettingsScreenCopy = () => ({
  titleLabel: t('general.settings.title'),
  changePasswordLabel: t('general.settings.changePassword'),
  logoutLabel: t('general.settings.logout'),
  logoutDialogTitleLabel: t('general.settings.logoutDialog.title'),
  logoutDialogContentLabel: t('general.settings.logoutDialog.content'),
  logoutDialogConfirmLabel: t('general.settings.logoutDialog.confirmLabel'),
  logoutDialogCancelLabel: t('common.cancel'),
  resetAndLogoutLabel: t('general.settings.resetAndLogout'),
  resetDialogTitleLabel: t('general.settings.resetDialog.title'),
  resetDialogContentLabel: t('general.settings.resetDialog.content'),
  resetDialogConfirmLabel: t('common.yes'),
  resetDialogCancelLabel: t('common.no'),
})

/**
 * Horizontal padding belongs to the single blocks and not to the screen, so the settings rows get
 * none from here and may span the full width.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: styleTokens.spacing.xs },
  person: {
    alignItems: 'center',
    gap: styleTokens.spacing.sm,
    paddingHorizontal: styleTokens.spacing.md,
    paddingBottom: styleTokens.spacing.xl,
  },
  name: { marginTop: styleTokens.spacing.sm, textAlign: 'center' },
  section: { padding: styleTokens.spacing.md },
})
