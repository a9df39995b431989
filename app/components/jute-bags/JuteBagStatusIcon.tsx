import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { Glyph, useAppTheme } from '@/app/core/theme'

type JuteBagStatusIconProps = { isDamaged: boolean; isShipped: boolean; isDiscarded: boolean }

const SIZE = 20

/** Marks a bag that needs attention or has left. The place stays empty for all others, so that rows line up. */
export function JuteBagStatusIcon({ isDamaged, isShipped, isDiscarded }: JuteBagStatusIconProps) {
  const { colors } = useAppTheme()
  if (isDamaged || isDiscarded) {
    return (
      <View role="img" aria-label={t('general.juteBags.juteBag.damageReported')} style={styles.box}>
        <Glyph name="alert-circle" size={SIZE} color={colors.error} />
      </View>
    )
  }
  return (
    <View style={styles.box}>
      {isShipped && <Glyph name="check-circle-outline" size={SIZE} color={colors.primary} />}
    </View>
  )
}

const styles = StyleSheet.create({ box: { width: SIZE, height: SIZE } })
