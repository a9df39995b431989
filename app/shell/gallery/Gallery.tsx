/*
 * Renders the whole set of sample sections twice, once in the facility theme and once in the field
 * theme. The web version of openGallery registers Gallery as the root component, so it brings its
 * own store, theme, safe area and overlay host. Inside these, Pieces wraps each copy in a theme of
 * its own. The two copies keep separate component state but share the one store.
 */
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { ThemeProvider } from 'react-native-paper'
import { SafeAreaProvider } from 'react-native-safe-area-context'
import { Provider as StoreProvider } from 'react-redux'
import { store } from '@/app/core/store'
import { styleTokens, THEME_TYPE, ThemeArea, type ThemeType, themeOf } from '@/app/core/theme'
import { OverlayHost } from '@/app/kit/OverlayHost'
import { BarrelPieces } from './BarrelPieces'
import { BarrelSummaryPieces } from './BarrelSummaryPieces'
import { BatchPieces } from './BatchPieces'
import { ButtonPieces } from './ButtonPieces'
import { CardPieces } from './CardPieces'
import { ControlPieces } from './ControlPieces'
import { EquipmentPieces } from './EquipmentPieces'
import { FarmerPieces } from './FarmerPieces'
import { GuardPieces } from './GuardPieces'
import { HeaderPieces } from './HeaderPieces'
import { JuteBagPieces } from './JuteBagPieces'
import { ListPieces } from './ListPieces'
import { OverlayPieces } from './OverlayPieces'
import { PicturePieces } from './PicturePieces'
import { PrintingPieces } from './PrintingPieces'
import { ScannerPieces } from './ScannerPieces'

/** Every piece of the kit in both themes: one under the other, or side by side where there is room. */
export function Gallery() {
  // Two columns at their full 480 need 960, so from 720 up to there they are narrower. Below 720
  // the style is false, which React Native ignores, and the copies stack.
  const isWide = useWindowDimensions().width >= 720
  return (
    <StoreProvider store={store}>
      <ThemeArea type={THEME_TYPE.FACILITY}>
        <SafeAreaProvider>
          <OverlayHost>
            <ScrollView contentContainerStyle={isWide && styles.sideBySide}>
              <Pieces type={THEME_TYPE.FACILITY} />
              <Pieces type={THEME_TYPE.FIELD} />
            </ScrollView>
          </OverlayHost>
        </SafeAreaProvider>
      </ThemeArea>
    </StoreProvider>
  )
}

/**
 * Adding a section here shows it in both themes. The type doubles as the testID, which tells the
 * two copies apart.
 */
function Pieces({ type }: { type: ThemeType }) {
  // The background is painted from this theme because the ThemeArea around both copies is the
  // facility one.
  const theme = themeOf(type)
  return (
    <ThemeProvider theme={theme}>
      <View testID={type} style={[styles.pieces, { backgroundColor: theme.colors.background }]}>
        <HeaderPieces />
        <ButtonPieces />
        <OverlayPieces />
        <ListPieces />
        <GuardPieces />
        <ControlPieces />
        <CardPieces />
        <BarrelPieces />
        <PrintingPieces />
        <JuteBagPieces />
        <BarrelSummaryPieces />
        <BatchPieces />
        <EquipmentPieces />
        <FarmerPieces />
        <ScannerPieces />
        <PicturePieces />
      </View>
    </ThemeProvider>
  )
}

const styles = StyleSheet.create({
  sideBySide: { flexDirection: 'row', justifyContent: 'center' },
  pieces: { flexGrow: 1, flexShrink: 1, flexBasis: 'auto', maxWidth: 480, padding: styleTokens.spacing.md },
})
