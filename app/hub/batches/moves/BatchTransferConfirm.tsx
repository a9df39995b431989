/*
 * Draws a batch's move as a row: the place it leaves, a round arrow, the place it reaches. Both
 * places go through the same `Side`, which stacks a title, a picture and its lines. It holds no
 * state and answers no press, so the buttons must come from whatever stands around it.
 */
import { Image, type ImageSourcePropType, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { type AppTheme, Glyph, styleTokens, useAppTheme } from '@/app/core/theme'

type TransferSide = { title: string; image: ImageSourcePropType; lines: readonly string[] }

/** Shows a batch's way from one place to the next. */
export function BatchTransferConfirm({ from, to }: { from: TransferSide; to: TransferSide }) {
  const theme = useAppTheme()
  const styles = getStyles(theme)
  return (
    <View style={styles.row}>
      <Side {...from} />
      <View style={styles.arrow}>
        <Glyph name="arrow-right" size={24} color={theme.colors.onPrimary} />
      </View>
      <Side {...to} />
    </View>
  )
}

/**
 * Each line is also its React key, so the lines of one side must differ from one another. With an
 * empty `lines` the title and the picture stand alone, as on the bagging side.
 */
function Side({ title, image, lines }: TransferSide) {
  const styles = getStyles(useAppTheme())
  return (
    <View style={styles.side}>
      <Text variant="bodyMedium" style={styles.title}>
        {title}
      </Text>
      <Image source={image} resizeMode="contain" style={styles.image} aria-hidden />
      {lines.map(line => (
        <Text key={line} variant="titleMedium" style={styles.line}>
          {line}
        </Text>
      ))}
    </View>
  )
}

/**
 * Half of it is the corner radius: 40 / 2 = 20 makes the square a circle.
 */
const ARROW_SIZE = 40

const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    row: { flexDirection: 'row', gap: styleTokens.spacing.sm },
    side: { flex: 1, alignItems: 'center', gap: styleTokens.spacing.xs },
    title: { color: colors.onSurfaceVariant },
    image: { width: 96, height: 72 },
    line: { textAlign: 'center' },
    // Beside the pictures, however many lines stand under them.
    arrow: {
      width: ARROW_SIZE,
      height: ARROW_SIZE,
      justifyContent: 'center',
      alignItems: 'center',
      marginTop: styleTokens.spacing.xxl,
      borderRadius: ARROW_SIZE / 2,
      backgroundColor: colors.primary,
    },
  })
