/*
 * Lets the farmer sign on a pad and carries the picture over to printing. The phone is held in
 * landscape while the screen has the focus, and the layout follows the window's real form in case
 * it doesn't turn. The pad keeps the drawing itself; hasStroke only mirrors whether there is one,
 * and the reset and print buttons wait for it. The picture is read when print is pressed and
 * travels in the route with the farmer and the price.
 */
import { useFocusEffect, useNavigation } from '@react-navigation/native'
import type { StackNavigationProp } from '@react-navigation/stack'
import { useCallback, useEffect, useRef, useState } from 'react'
import { StyleSheet, useWindowDimensions, View } from 'react-native'
import { Text } from 'react-native-paper'
import { useSafeAreaInsets } from 'react-native-safe-area-context'
import { useFarmer } from '@/app/components/farmers'
import { SIGNATURE_BOX } from '@/app/components/printing'
import { ROUTES, type RouteParams, useRouteParams } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { SignaturePad, type SignaturePadHandle } from '@/app/kit/signature'
import { lockOrientation } from '@/app/platform/orientation'

// The label prints what is dark, whatever the theme.
const PAD_BACKGROUND_COLOR = '#FFFFFF'
/**
 * Also colours the words and the line on the card, which must stay readable on its fixed white in
 * a dark theme.
 */
const PEN_COLOR = '#000000'

/**
 * Made for useFocusEffect, which calls the returned function when the focus goes or the screen is
 * removed. Without it the next screens would stay in landscape.
 */
const holdLandscape = () => {
  lockOrientation('landscape')
  return () => lockOrientation('portrait')
}

/** Where the farmer signs with a finger. */
export function GrnSignatureScreen() {
  const { farmerId, pricePerDryKg } = useRouteParams(ROUTES.GRN_SIGNATURE)
  const navigation = useNavigation<StackNavigationProp<RouteParams>>()
  const { farmer } = useFarmer({ farmerId })
  const copy = useGrnSignatureScreenCopy()
  const { colors } = useAppTheme()
  const insets = useSafeAreaInsets()
  // Renders anew when the window changes. At 800 by 360 isUpright is false and the buttons stand
  // beside the card; at 360 by 800 it is true and they move below it.
  const { width, height } = useWindowDimensions()
  // Some browsers don't let a page turn the phone.
  const isUpright = height > width
  const pad = useRef<SignaturePadHandle>(null)
  // Kept in state because drawing on the pad changes only what lies behind the ref, which would
  // not wake the buttons.
  const [hasStroke, setHasStroke] = useState(false)
  // holdLandscape is the same function in each render, so the lock is set and released with the
  // focus only, not with each new stroke.
  useFocusEffect(useCallback(holdLandscape, []))

  // Clears pad and flag together; with the flag left standing, an empty pad could be printed. It
  // stays the same function, so the effect below runs on mounting and turning only.
  const reset = useCallback(() => {
    pad.current?.clear()
    setHasStroke(false)
  }, [])
  // The pad has another form then, and what was drawn on the old one may lie outside of it.
  // biome-ignore lint/correctness/useExhaustiveDependencies: turning the phone is the reason
  useEffect(reset, [isUpright, reset])

  const print = () => {
    // Keeps the part after the comma: 'data:image/png;base64,AAAA' gives 'AAAA'. SignatureCard
    // puts such a prefix back when it shows a signature. With no pad or no comma the signature is
    // undefined, and the screen stays.
    const [, signature] = pad.current?.readPicture().split(',') ?? []
    // In the place of this screen: nobody comes back to a signature that was used.
    if (signature) navigation.replace(ROUTES.GRN_PRINT, { farmerId, pricePerDryKg, signature })
  }

  // The larger of the two, not their sum: a notch of 44 on the left gives 44 as long as the
  // spacing is smaller, and an edge without an inset still gets the spacing.
  const padding = {
    paddingTop: Math.max(insets.top, styleTokens.spacing.md),
    paddingBottom: Math.max(insets.bottom, styleTokens.spacing.md),
    paddingLeft: Math.max(insets.left, styleTokens.spacing.md),
    paddingRight: Math.max(insets.right, styleTokens.spacing.md),
  }
  // Drawn without the Screen frame, so the safe margins, the background and a way back have to be
  // provided here. The pad's pictureWidth comes from the label's SIGNATURE_BOX, so a change to
  // that box reaches the pad as well.
  return (
    <View
      role="main"
      style={[styles.screen, isUpright && styles.uprightScreen, padding, { backgroundColor: colors.background }]}
    >
      <View style={styles.card}>
        <Text variant="titleMedium" role="heading" style={[styles.ink, styles.title]}>
          {copy.padLabel}
        </Text>
        <SignaturePad
          ref={pad}
          penColor={PEN_COLOR}
          backgroundColor={PAD_BACKGROUND_COLOR}
          pictureWidth={SIGNATURE_BOX.width}
          onBegin={() => setHasStroke(true)}
        />
        <View style={styles.line} />
        <Text variant="titleMedium" style={styles.ink}>
          {farmer?.name.getFullName()}
        </Text>
      </View>
      <View style={isUpright ? styles.uprightButtons : styles.buttons}>
        <CustomButton
          label={copy.backCtaLabel}
          variant="secondary"
          onPress={navigation.goBack}
          style={styles.button}
          textStyle={styles.buttonText}
        />
        <CustomButton
          label={copy.resetCtaLabel}
          variant="secondary"
          isDisabled={!hasStroke}
          onPress={reset}
          style={styles.button}
          textStyle={styles.buttonText}
        />
        <CustomButton
          label={copy.printCtaLabel}
          isDisabled={!hasStroke}
          onPress={print}
          style={styles.button}
          textStyle={styles.buttonText}
        />
      </View>
    </View>
  )
}

const useGrnSignatureScreenCopy = () => ({
  padLabel: t('field.grnSignature.padLabel'),
  backCtaLabel: t('field.grnSignature.backCta'),
  resetCtaLabel: t('field.grnSignature.resetCta'),
  printCtaLabel: t('field.grnSignature.printCta'),
})

/**
 * uprightScreen has to follow screen in the style list, as the later flexDirection wins. The
 * buttons' flex shares out the height when they stand in a column and the width when they lie in a
 * row.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, flexDirection: 'row', gap: styleTokens.spacing.md },
  card: {
    flex: 1,
    padding: styleTokens.spacing.normal,
    borderRadius: styleTokens.radius.lg,
    backgroundColor: PAD_BACKGROUND_COLOR,
    overflow: 'hidden',
  },
  ink: { color: PEN_COLOR },
  title: { fontWeight: '700' },
  line: { height: 1, marginBottom: styleTokens.spacing.xs, backgroundColor: PEN_COLOR },
  buttons: { width: 220, gap: styleTokens.spacing.md },
  uprightScreen: { flexDirection: 'column' },
  uprightButtons: { flexDirection: 'row', gap: styleTokens.spacing.sm },
  button: { flex: 1 },
  buttonText: { fontSize: 18 },
})
