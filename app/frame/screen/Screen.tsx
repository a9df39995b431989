import { useIsFocused, useNavigation } from '@react-navigation/native'
import type { ComponentType, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import type { ScreenGuardUIProps } from '@/app/frame/guard/GuardedScreen'
import { NavHeader } from '@/app/kit/headers/NavHeader'
import { KeyboardSpace } from '@/app/kit/keyboard'
import { useBackPress } from '@/app/platform/useBackPress'
import { Loaded, type LoadedProps } from './Loaded'

type HeaderProps =
  | {
      title: string
      subtitle?: string
      right?: ReactNode
      /** Takes the place of going back, also for the handset's own button. */
      onBack?: () => void
      header?: undefined
    }
  | { header: ReactNode; title?: undefined; subtitle?: undefined; right?: undefined; onBack?: () => void }

type ScreenProps<Answer> = HeaderProps &
  LoadedProps<Answer> & {
    /** What `useScreenGuard` gave. */
    guard: { ScreenGuardUI: ComponentType<ScreenGuardUIProps> }
    /** Other work that keeps fingers off. */
    isLoading?: boolean
    /** Stays below the content: `ScreenActions`, a list's totals. */
    footer?: ReactNode
    /** Sheets and the like, drawn whatever the load does. */
    sheets?: ReactNode
  }

/**
 * What every data screen stands in: the guard, the header and its way back, and the branches of a load. Header and way
 * back are there in each of them.
 */
export function Screen<Answer>({ guard, load, isLoading = false, footer, sheets, ...screen }: ScreenProps<Answer>) {
  const { colors } = useAppTheme()
  const { top } = useSafeAreaInsets()
  const navigation = useNavigation()
  const isFocused = useIsFocused()
  useBackPress(isFocused ? screen.onBack : undefined)

  const isFirstLoad = load?.loading === true && !load.hasAnswer
  const paddingTop = screen.header ? top : Math.max(top, styleTokens.spacing.md)
  return (
    <guard.ScreenGuardUI isLoading={isLoading || isFirstLoad}>
      <View role="main" style={[styles.screen, { paddingTop, backgroundColor: colors.background }]}>
        {screen.header ?? (
          <NavHeader
            title={screen.title ?? ''}
            subtitle={screen.subtitle}
            right={screen.right}
            onBack={screen.onBack ?? navigation.goBack}
          />
        )}
        <View style={styles.content}>
          <Loaded load={load} {...screen} />
        </View>
        {/* A footer makes room for the keyboard itself. */}
        {footer || <KeyboardSpace />}
      </View>
      {sheets}
    </guard.ScreenGuardUI>
  )
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  content: { flex: 1 },
})
