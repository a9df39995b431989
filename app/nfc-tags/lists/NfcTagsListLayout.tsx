/*
 * Binds what useTagList returns to the parts around a list. The search field and the status filter
 * read their values from it and write back through its setters, so the layout holds no state of
 * its own. The sheet controllers come from the same place: the hook opens them, and the sheets
 * slot here is where the matching dialogs are mounted, next to the register dialog that the caller
 * hands in.
 */
import type { ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { NfcInfoSheet } from '@/app/components/tags'
import { styleTokens } from '@/app/core/theme'
import { Screen, ScreenActions } from '@/app/frame/screen'
import { CustomButton } from '@/app/kit/buttons'
import { LabelNumberSearch } from '@/app/kit/controls'
import { ErrorDialog } from '../ErrorDialog'
import type { TaggedEntity } from '../taggedEntities'
import { MarkTagDamagedDialog } from './MarkTagDamagedDialog'
import { NfcTagStatusFilter } from './NfcTagStatusFilter'
import type { TagList } from './useTagList'

type NfcTagsListLayoutProps<E extends TaggedEntity, Registration extends { labelNumber: number }> = {
  /** What `useTagList` gave. */
  list: TagList<E, Registration>
  isLoading?: boolean
  renderInfo: (entity: E) => ReactNode
  /**
   * Handed in ready made, since the numbers asked for differ by kind. It must be given
   * list.sheets.registering as its controller, or registerNew would wait on a sheet that is not on
   * the screen.
   */
  registerDialog: ReactNode
  /** The list itself. */
  children: ReactNode
}

/** What the lists of tags stand in: search and filter above, the way to register something new below. */
export function NfcTagsListLayout<E extends TaggedEntity, Registration extends { labelNumber: number }>({
  list,
  isLoading,
  renderInfo,
  registerDialog,
  children,
}: NfcTagsListLayoutProps<E, Registration>) {
  const { copy, guard, sheets } = list
  return (
    <Screen
      guard={guard}
      title={copy.title}
      isLoading={isLoading}
      footer={
        <ScreenActions>
          <CustomButton label={copy.registerCtaLabel} onPress={list.registerNew} />
        </ScreenActions>
      }
      sheets={
        <>
          <NfcInfoSheet title={copy.infoTitle} controller={sheets.info} renderInfo={renderInfo} />
          <MarkTagDamagedDialog controller={sheets.marking} />
          {registerDialog}
          <ErrorDialog error={list.error} onClose={list.closeError} />
        </>
      }
    >
      <View style={styles.finding}>
        <LabelNumberSearch value={list.search} onChange={list.setSearch} placeholder={copy.searchPlaceholder} />
        <NfcTagStatusFilter selected={list.status} onSelect={list.setStatus} />
      </View>
      <View style={styles.list}>{children}</View>
    </Screen>
  )
}

/**
 * The flex gives the list the height that the search and the filter leave.
 */
const styles = StyleSheet.create({
  finding: { gap: styleTokens.spacing.sm, paddingHorizontal: styleTokens.spacing.md },
  list: { flex: 1 },
})
