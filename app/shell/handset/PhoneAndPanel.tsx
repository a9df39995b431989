import { useRef, useState, useSyncExternalStore } from 'react'
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens, THEME_TYPE, ThemeArea, themeOf } from '@/app/core/theme'
import type { SimulatedHandset } from '@/app/platform/simulated/handset'
import { BackPart } from './BackPart'
import { CodesPart } from './CodesPart'
import { GuidePart } from './GuidePart'
import { NetworkPart } from './NetworkPart'
import { PositionPart } from './PositionPart'
import { PrinterPart } from './PrinterPart'
import { TagsPart } from './TagsPart'

/** What a person can do around the phone. Each part is a section of the panel. */
const PARTS = Object.entries({ TagsPart, CodesPart, PrinterPart, PositionPart, NetworkPart, BackPart })

const HANDSET_STARTS_MS = 50
/** Room for the phone, the panel and the space around them. In a narrower window the panel lies below the phone. */
const ROOM_FOR_BOTH = 1000
/** Of the panel below the phone, this much shows that it is there. */
const PANEL_TOP = 80

export function PhoneAndPanel() {
  const window = useWindowDimensions()
  const isWide = window.width >= ROOM_FOR_BOTH
  const frame = useRef<HTMLIFrameElement>(null)
  // Each start of the application in the phone brings a handset of its own.
  const [handset, setHandset] = useState<SimulatedHandset>()
  // It comes with the application, some time after the page.
  const takeHandset = () => {
    const started = (frame.current?.contentWindow as typeof globalThis | null)?.handset
    if (started) setHandset(started)
    else setTimeout(takeHandset, HANDSET_STARTS_MS)
  }

  const isTurned = useOrientation(handset) === 'landscape'

  return (
    <ThemeArea type={THEME_TYPE.FACILITY}>
      <ScrollView style={styles.desk} contentContainerStyle={isWide ? styles.sideBySide : styles.column}>
        <View
          style={[
            styles.phone,
            { maxHeight: window.height - (isWide ? 2 * styleTokens.spacing.md : PANEL_TOP) },
            isTurned && styles.turned,
          ]}
        >
          <iframe ref={frame} src={location.href} title="Tapro" onLoad={takeHandset} style={screen} />
        </View>
        <ScrollView
          role="complementary"
          aria-label="Around the phone"
          style={[styles.panel, isWide && styles.besidePhone]}
          contentContainerStyle={styles.parts}
        >
          <Text variant="titleLarge" role="heading">
            Around the phone
          </Text>
          <GuidePart />
          {handset && PARTS.map(([name, Part]) => <Part key={name} handset={handset} />)}
        </ScrollView>
      </ScrollView>
    </ThemeArea>
  )
}

const useOrientation = (handset?: SimulatedHandset) =>
  useSyncExternalStore(handset?.display.subscribe ?? followNothing, () => handset?.display.orientation())

const followNothing = () => () => {}

const { colors } = themeOf(THEME_TYPE.FACILITY)

const screen = { flex: 1, border: 0, borderRadius: 28 }

const styles = StyleSheet.create({
  desk: { flex: 1, backgroundColor: colors.surfaceDim },
  sideBySide: {
    height: '100%',
    flexDirection: 'row',
    justifyContent: 'center',
    alignItems: 'center',
    gap: styleTokens.spacing.xxxl,
    padding: styleTokens.spacing.md,
  },
  column: { alignItems: 'center', gap: styleTokens.spacing.md, padding: styleTokens.spacing.md },
  phone: {
    width: 412 + 20,
    height: 915 + 20,
    maxWidth: '100%',
    padding: 10,
    borderRadius: 38,
    backgroundColor: colors.inverseSurface,
    ...styleTokens.shadow[4],
  },
  turned: { flexShrink: 1, width: 915 + 20, height: 412 + 20 },
  panel: {
    flexGrow: 0,
    width: 488,
    maxWidth: '100%',
    borderRadius: styleTokens.radius.lg,
    backgroundColor: colors.surface,
  },
  besidePhone: { maxHeight: '100%' },
  parts: { gap: styleTokens.spacing.lg, padding: styleTokens.spacing.lg },
})
