/*
 * Shows the cards of the app, from the large ones with a picture to the small coloured ones. Most
 * of them are static and differ in which optional parts and states they are given. The three
 * quality cards are the exception: they share one state value and act as a single choice. Colours
 * come partly from fixed palettes, read once at import, and partly from the current theme, read at
 * render.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { colors as palettes, styleTokens, useAppTheme } from '@/app/core/theme'
import { ColoredCard, PrimaryCard, PrimaryCounterCard, SecondaryCard, TertiaryCard } from '@/app/kit/cards'
import { HappyFace, SadFace, SmileFace } from '@/app/kit/icons'
import {
  BarrelEmptyImage,
  BarrelFilledImage,
  BarrelRejectedImage,
  DeliveryHandsImage,
  FacilityImage,
  FieldImage,
  FullCarImage,
} from '@/app/kit/pictures'
import { Section } from './Section'

/**
 * These two cards keep the colours of their own area, whatever theme is active, so they are taken
 * straight from the palettes. Being constant, they can live outside the component.
 */
const home = {
  facility: { card: { backgroundColor: palettes.facilityPrimary[30] }, white: { color: '#FFFFFF' } },
  field: { card: { backgroundColor: palettes.fieldPrimary[30] }, white: { color: '#FFFFFF' } },
}

export function CardPieces() {
  const { colors } = useAppTheme()
  // One value for all three cards, so no two of them can be selected at once.
  const [quality, setQuality] = useState('good')
  // Gives a card everything it needs to take part in the choice, to be spread into its props. With
  // 'good' in state, choice('good') is selected and the other two aren't; a press on Fair stores
  // 'fair' and turns that round at the next render.
  const choice = (value: string) => ({
    style: styles.cell,
    isSelected: quality === value,
    // Pressing the selected card stores the same value again, so a choice can be changed but not
    // taken back.
    onPress: () => setQuality(value),
  })
  // Built during render because the surface colour comes from the theme hook, which can't be
  // called at module level.
  const arrow = { backgroundColor: colors.surface }
  return (
    <Section title="Cards">
      <PrimaryCard
        image={FacilityImage}
        label="At the Facility"
        cardStyle={home.facility.card}
        labelStyle={home.facility.white}
        arrowStyle={arrow}
      />
      <PrimaryCard
        image={FieldImage}
        label="In the Field"
        cardStyle={home.field.card}
        labelStyle={home.field.white}
        arrowStyle={arrow}
      />
      <View style={styles.row}>
        <View style={styles.cell}>
          <PrimaryCounterCard image={FullCarImage} count={14} label="Barrels in my car" withArrow />
        </View>
        <View style={styles.cell}>
          <PrimaryCounterCard image={DeliveryHandsImage} count={0} label="Delivered on this trip" disabled />
        </View>
      </View>
      <SecondaryCard image={BarrelEmptyImage} title={24} titleSuffix="empty barrels in my car" />
      <SecondaryCard
        image={BarrelFilledImage}
        title="Filled"
        titleVariant="headlineSmall"
        subtitle="Barrels with cocoa"
      />
      <SecondaryCard
        image={BarrelRejectedImage}
        title="Rejected"
        titleVariant="headlineSmall"
        subtitle="Dirty barrels after rejected beans"
        disabled
      />
      <TertiaryCard label="Plot behind the old mill, Konongo" />
      <View style={styles.row}>
        <ColoredCard label="Good" selectedColor={colors.successContainer} {...choice('good')}>
          <HappyFace />
        </ColoredCard>
        <ColoredCard label="Fair" selectedColor={colors.warningContainer} {...choice('fair')}>
          <SmileFace />
        </ColoredCard>
        <ColoredCard label="Bad" selectedColor={colors.errorContainer} {...choice('bad')}>
          <SadFace />
        </ColoredCard>
      </View>
      <View style={styles.row}>
        <ColoredCard label="Premium" isSelected disabled style={styles.cell} selectedColor={colors.successContainer}>
          <Text variant="displaySmall">7</Text>
        </ColoredCard>
        <ColoredCard label="Domestic" disabled style={styles.cell} />
      </View>
    </Section>
  )
}

/**
 * Cells in a row each take flex 1 and so share its width equally, two cards or three. A card
 * outside such a row needs no cell.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: styleTokens.spacing.normal },
  cell: { flex: 1 },
})
