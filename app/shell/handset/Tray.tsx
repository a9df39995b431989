/*
 * Lists the things of one kind that could be held out to the simulated handset, narrowed by a
 * label number, and reports what came of a press. The caller decides through find and holdOut what
 * the things are and what a press does. The list is searched again when the choice, the
 * surroundings, the printed labels, a synchronization or the last outcome changes.
 */
import { useEffect, useState, useSyncExternalStore } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { Glyph, type GlyphName, styleTokens, TOUCH_TARGET, useAppTheme } from '@/app/core/theme'
import { FilterChips } from '@/app/kit/buttons'
import { TouchArea } from '@/app/kit/buttons/TouchArea'
import { LabelNumberSearch } from '@/app/kit/controls'
import type { SimulatedHandset } from '@/app/platform/simulated/handset'
import type { Outcome } from '@/app/platform/simulated/holdOut'
import { useLatestFound } from './useLatestFound'

/** A person who presses a thing sees at once whether the phone wanted it. */
export const HELD_MS = 500

/**
 * The keys are the answers that holdOut can give, so a new kind of answer needs a message here.
 */
const OUTCOMES = {
  taken: (label: string) => `${label} was read`,
  written: (label: string) => `${label} was written`,
  missed: (label: string) => `Nobody asked for ${label}`,
}

/**
 * One array outside the component keeps its identity between renders, and never as the element
 * type lets it stand for a list of any Thing.
 */
const NOTHING: readonly never[] = []

type TrayProps<Kind extends string, Thing> = {
  handset: SimulatedHandset
  /**
   * The tuple demands at least one kind, so kinds[0] can serve as the first choice and as the
   * fallback when a chip is cleared.
   */
  kinds: readonly [Kind, ...Kind[]]
  find: (kind: Kind, label: string) => Promise<readonly Thing[]>
  /** What a press does, in one word. */
  action: string
  glyph: GlyphName
  holdOut: (thing: Thing, withinMs: number) => Promise<Outcome | 'written'>
}

/** Things that somebody could hold out to the phone. */
export function Tray<Kind extends string, Thing extends { label: string }>({
  handset,
  kinds,
  find,
  action,
  glyph,
  holdOut,
}: TrayProps<Kind, Thing>) {
  const { colors } = useAppTheme()
  const [kind, setKind] = useState(kinds[0])
  const [label, setLabel] = useState('')
  const [outcome, setOutcome] = useState('')

  // Another place may have other things, and whatever was printed has a code.
  const place = useSyncExternalStore(handset.surroundings.subscribe, handset.surroundings.get)
  const { printed } = useSyncExternalStore(handset.printer.subscribe, handset.printer.current)
  const [syncCount, setSyncCount] = useState(0)
  // The count is never shown. It only changes the key below, so that a synchronization starts a
  // new search. What followSyncs returns becomes the effect's cleanup.
  useEffect(() => handset.followSyncs(() => setSyncCount(count => count + 1)), [handset])
  // find is left out of the key, so a caller that passes a new function on each render doesn't
  // restart the search. What find depends on must therefore be in the key.
  const things = useLatestFound<readonly Thing[]>(NOTHING, () => find(kind, label), [
    handset,
    kind,
    label,
    syncCount,
    place,
    printed,
    // A blank tag that was written is no longer one.
    outcome,
  ])

  const press = async (thing: Thing) => {
    // Clearing first makes a repeated press visible: 'A was read' goes to '' and back to 'A was
    // read', where setting the same text again would change nothing. Each of these changes also
    // renews the search.
    setOutcome('')
    setOutcome(OUTCOMES[await holdOut(thing, HELD_MS)](thing.label))
  }

  return (
    <>
      <FilterChips
        chips={kinds.map(kind => ({ label: kind, value: kind }))}
        selected={kind}
        onSelect={chosen => setKind(chosen ?? kinds[0])}
      />
      <LabelNumberSearch value={label} onChange={setLabel} placeholder="Label Number" />
      <View style={styles.tray}>
        {things.length === 0 && (
          <Text>{label ? 'None has this number' : 'They appear after the first synchronization'}</Text>
        )}
        {things.map(thing => (
          <TouchArea
            key={thing.label}
            aria-label={`${action} ${thing.label}`}
            onPress={() => void press(thing)}
            style={[styles.thing, { backgroundColor: colors.surfaceContainerHighest }]}
          >
            <Glyph name={glyph} size={20} color={colors.onSurface} />
            <Text variant="titleMedium">{thing.label}</Text>
          </TouchArea>
        ))}
      </View>
      <Text role="status">{outcome}</Text>
    </>
  )
}

const styles = StyleSheet.create({
  tray: { flexDirection: 'row', flexWrap: 'wrap', gap: styleTokens.spacing.sm },
  thing: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: styleTokens.spacing.sm,
    minHeight: TOUCH_TARGET,
    paddingHorizontal: styleTokens.spacing.sm,
    borderRadius: styleTokens.radius.md,
  },
})
