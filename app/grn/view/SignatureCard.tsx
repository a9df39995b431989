/*
 * Shows a stored signature as on paper: the picture, a line below it, then the name and the time
 * of signing. It loads and formats nothing, and takes finished texts from its parent.
 */
import { Image, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'

type SignatureCardProps = {
  /** A picture as Base64 text. */
  signature: string
  /**
   * May be empty while the farmer is still loading.
   */
  farmerName: string
  /**
   * Already formatted for reading; the parent passes an empty text when it has no date to show.
   */
  signedAt: string
}

/**
 * A fixed height is needed, as an Image with a uri doesn't take its size from the picture. With
 * "contain" the whole signature fits in, undistorted.
 */
const SIGNATURE_HEIGHT = 140
// Signatures are black, whatever the theme.
const SIGNATURE_BACKGROUND_COLOR = '#FFFFFF'
const INK_COLOR = '#000000'

/** The farmer's word, as it was given on the glass. */
export function SignatureCard({ signature, farmerName, signedAt }: SignatureCardProps) {
  // The prefix is added here, so the signature has to come as bare Base64, the way
  // GrnSignatureScreen cuts it.
  return (
    <View style={styles.card}>
      <Image
        source={{ uri: `data:image/png;base64,${signature}` }}
        resizeMode="contain"
        aria-label={t('field.grnSignature.padLabel')}
        style={styles.picture}
      />
      <View style={styles.line} />
      <View style={styles.words}>
        <Text variant="titleMedium" style={[styles.ink, styles.name]}>
          {farmerName}
        </Text>
        <Text variant="bodyMedium" style={styles.ink}>
          {signedAt}
        </Text>
      </View>
    </View>
  )
}

/**
 * The name grows and so pushes the time to the right edge; if both don't fit, the time wraps
 * below.
 */
const styles = StyleSheet.create({
  card: {
    padding: styleTokens.spacing.normal,
    borderRadius: styleTokens.radius.lg,
    backgroundColor: SIGNATURE_BACKGROUND_COLOR,
  },
  picture: { width: '100%', height: SIGNATURE_HEIGHT },
  line: { height: 1, marginVertical: styleTokens.spacing.xs, backgroundColor: INK_COLOR },
  words: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'flex-end', columnGap: styleTokens.spacing.normal },
  ink: { color: INK_COLOR },
  name: { flexGrow: 1, fontWeight: '700' },
})
