import { type ImageSourcePropType, StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { styleTokens } from '@/app/core/theme'
import { SecondaryCard } from '@/app/kit/cards'

type BarrelsTypeListProps = {
  /** The question that the cards answer. */
  title: string
  cards: { image: ImageSourcePropType; title: string; subtitle: string; onPress: () => void }[]
}

/** Asks which kind of barrels people want to deal with. */
export function BarrelsTypeList({ title, cards }: BarrelsTypeListProps) {
  return (
    <View style={styles.list}>
      <Text variant="titleLarge" role="heading">
        {title}
      </Text>
      {cards.map(card => (
        <SecondaryCard key={card.title} titleVariant="headlineSmall" {...card} />
      ))}
    </View>
  )
}

const styles = StyleSheet.create({ list: { gap: styleTokens.spacing.normal } })
