import { RefreshControl as SystemRefreshControl } from 'react-native'
import { useTheme } from 'react-native-paper'

export type RefreshControlProps = { refreshing: boolean; onRefresh: () => void }

/** For the `refreshControl` of a scroll view or list: pulled down, it loads anew. */
export function RefreshControl(props: RefreshControlProps) {
  const { colors } = useTheme()
  // The system hands the rest of the properties over, so they must reach the control.
  return <SystemRefreshControl colors={[colors.primary]} progressBackgroundColor={colors.surface} {...props} />
}
