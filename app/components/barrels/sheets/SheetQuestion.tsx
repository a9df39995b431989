/*
 * Stacks picture, title, extra content and subtitle in the middle of a sheet, leaving out the
 * optional parts that are not given. The title takes its id from the `SheetTitleId` context, so a
 * sheet that provides the id can refer to this heading.
 */
import { type ReactNode, use } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens } from '@/app/core/theme'
import { SheetTitleId } from '@/app/kit/sheets/SheetTitleId'

type SheetQuestionProps = {
  /** An icon or a picture. */
  image?: ReactNode
  title: string
  /** Stands between the title and the subtitle. */
  children?: ReactNode
  subtitle?: string
}

/** What a sheet asks, above its answers. */
export function SheetQuestion({ image, title, children, subtitle }: SheetQuestionProps) {
  // `use` reads the id from the nearest provider, or the context's default where there is none.
  return (
    <View style={styles.question}>
      {image}
      <Text variant="headlineSmall" role="heading" nativeID={use(SheetTitleId)} style={styles.title}>
        {title}
      </Text>
      {children && <View style={styles.content}>{children}</View>}
      {subtitle && (
        <Text variant="bodyLarge" style={styles.text}>
          {subtitle}
        </Text>
      )}
    </View>
  )
}

/**
 * The column centres its parts at their own width; `alignSelf: 'stretch'` gives `children` the
 * full width back.
 */
const styles = StyleSheet.create({
  question: { alignItems: 'center', gap: styleTokens.spacing.md, paddingVertical: styleTokens.spacing.md },
  title: { fontWeight: '700', textAlign: 'center' },
  content: { alignSelf: 'stretch' },
  text: { textAlign: 'center' },
})
