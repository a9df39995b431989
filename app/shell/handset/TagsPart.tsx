import { useEffect, useState, useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { Glyph, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { FilterChips } from '@/app/kit/buttons'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { CustomSwitch, LabelNumberSearch } from '@/app/kit/controls'
import { type NearbyTag, type TagKind, TagKinds } from '@/app/platform/simulated/tagTray'
import { Part, type PartProps } from './Part'
import { useLatestFound } from './useLatestFound'

const NO_TAGS: readonly NearbyTag[] = []
const CHIPS = TagKinds.map(kind => ({ label: kind, value: kind }))

/** A person who presses a tag sees at once whether the phone wanted it. */
const HELD_MS = 500

/** The tags that somebody could hold the phone to. */
export function TagsPart({ handset: { nfc } }: PartProps) {
  const { colors } = useAppTheme()
  const isOn = useSyncExternalStore(nfc.subscribe, nfc.isOn)
  const [kind, setKind] = useState<TagKind>('Barrel')
  const [label, setLabel] = useState('')
  const [outcome, setOutcome] = useState('')

  const [syncCount, setSyncCount] = useState(0)
  useEffect(() => nfc.followTags(() => setSyncCount(count => count + 1)), [nfc])
  const tags = useLatestFound(NO_TAGS, () => nfc.findTags(kind, label), [nfc, kind, label, syncCount])

  const tap = async (tag: NearbyTag) => {
    setOutcome('')
    const isTaken = (await nfc.tap(tag, HELD_MS)) === 'taken'
    setOutcome(isTaken ? `${tag.label} was read` : `Nobody asked for ${tag.label}`)
  }

  return (
    <Part title="Tags nearby">
      <FilterChips chips={CHIPS} selected={kind} onSelect={chosen => setKind(chosen ?? 'Barrel')} />
      <LabelNumberSearch value={label} onChange={setLabel} placeholder="Label Number" />
      <View style={styles.tray}>
        {tags.length === 0 && (
          <Text>{label ? 'None has this number' : 'They appear after the first synchronization'}</Text>
        )}
        {tags.map(tag => (
          <TouchArea
            key={tag.uid}
            aria-label={`Tap ${tag.label}`}
            onPress={() => void tap(tag)}
            style={[styles.tag, { backgroundColor: colors.surfaceContainerHighest }]}
          >
            <Glyph name="nfc-variant" size={20} color={colors.onSurface} />
            <Text variant="titleMedium">{tag.label}</Text>
          </TouchArea>
        ))}
      </View>
      <Text role="status">{outcome}</Text>
      <CustomSwitch
        label={isOn ? 'NFC is on' : 'NFC is off'}
        isSelected={isOn}
        onPress={isOn ? nfc.turnOff : nfc.turnOn}
      />
    </Part>
  )
}

const styles = StyleSheet.create({
  tray: { flexDirection: 'row', flexWrap: 'wrap', gap: styleTokens.spacing.sm },
  tag: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.sm,
    minHeight: TOUCH_TARGET,
    paddingHorizontal: styleTokens.spacing.sm,
    borderRadius: styleTokens.radius.md,
  },
})
