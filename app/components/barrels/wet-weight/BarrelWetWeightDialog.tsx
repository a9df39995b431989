/*
 * Runs a bottom sheet that takes a gross weight and answers its caller through a modal controller.
 * The typed text is the source: each drawing turns it into grams, and the net weight and the right
 * to confirm follow from those. A flag switches the same sheet between weighing and escalating, so
 * weight and reasons outlast the way there and back. The sheet answers through `resolve`: with a
 * weight, with a weight and reasons, or with nothing when it is cancelled.
 */
import { use, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { type AppTheme, styleTokens, useAppTheme } from '@/app/core/theme'
import { CustomButton } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { IconButton } from '@/app/kit/buttons/IconButton'
import { DropdownMenu, useDropdownMenu } from '@/app/kit/controls'
import { TextField } from '@/app/kit/forms'
import { BottomSheet, useModalController } from '@/app/kit/sheets'
import { SheetTitleId } from '@/app/kit/sheets/SheetTitleId'
import type { Barrel } from '@/domain/collection'
import { toKg } from '../measures'
import { ScanListItem } from '../scan-list'
import { BarrelInfoCompact } from './BarrelInfoCompact'
import { EscalationFields, NO_REASONS } from './EscalationFields'
import { toGrams, toKgLabel } from './grossWeight'

type WetWeightData = {
  barrel: Barrel
  /** What barrel and cocoa weighed together, when they were weighed before. */
  totalWeightInGrams?: number
}

/** Nothing comes back when the barrel was not weighed. */
export type BarrelWetWeightResult = {
  /**
   * The gross weight, barrel included. The net weight is shown in the sheet but not handed back.
   */
  totalWeightInGrams: number
  /**
   * Only there after an escalation. One of the two flags is then true, because the button stays
   * disabled without a reason.
   */
  escalate?: { weightMismatch: boolean; damagedBarrel: boolean; qualityNotes?: string }
}

export const useBarrelWetWeightController = () => useModalController<WetWeightData, BarrelWetWeightResult>()
type WetWeightController = ReturnType<typeof useBarrelWetWeightController>

const useBarrelWetWeightDialogCopy = () => ({
  wetWeightLabel: t('hub.wetWeightDialog.wetWeightLabel'),
  grossLabel: t('hub.wetWeightDialog.grossLabel'),
  netLabel: t('hub.wetWeightDialog.netLabel'),
  tareLabel: t('hub.wetWeightDialog.tareLabel'),
  kgLabel: t('hub.wetWeightDialog.kgLabel'),
  confirmButtonLabel: t('hub.wetWeightDialog.confirmButtonLabel'),
  cancelButtonLabel: t('hub.wetWeightDialog.cancelButtonLabel'),
  escalateBarrelLabel: t('hub.wetWeightDialog.escalateBarrelLabel'),
  escalateButtonLabel: t('hub.wetWeightDialog.escalateButtonLabel'),
})

/** Asks what a barrel weighs on the scale, or what is wrong with it. */
export function BarrelWetWeightDialog({ controller }: { controller: WetWeightController }) {
  if (!controller.data) return null
  // The key gives each barrel a sheet of its own. The state below takes its starting values only
  // on mounting, so without the key the text and reasons of one barrel would carry over to the
  // next.
  return <WetWeightSheet key={controller.data.barrel.id} controller={controller} data={controller.data} />
}

function WetWeightSheet({ controller, data }: { controller: WetWeightController; data: WetWeightData }) {
  const { ref, isOpen, resolve } = controller
  const { barrel, totalWeightInGrams: startingWeight } = data
  const copy = useBarrelWetWeightDialogCopy()
  const theme = useAppTheme()
  const styles = getStyles(theme)
  const menu = useDropdownMenu()
  // Text and not a number is kept, so that something half typed, such as `12,`, stays as it is. An
  // earlier weight starts out as rounded kilograms: 45,678 g becomes 45.68, and confirming it
  // unchanged gives 45,680 g.
  const [grossText, setGrossText] = useState(startingWeight === undefined ? '' : String(toKg(startingWeight)))
  const [isEscalating, setIsEscalating] = useState(false)
  const [reasons, setReasons] = useState(NO_REASONS)

  const grossGrams = toGrams(grossText)
  // `toGrams` never gives 0, so `&&` passes on either `undefined` or a real weight. A gross weight
  // that the barrel refuses, such as 2.75 kg for a standard one, ends as `undefined` as well and
  // leaves the net weight blank.
  const netGrams = grossGrams && barrel.calculateHarvestNetWeightInGrams(grossGrams).unwrapOr(undefined)
  // Decides about the buttons and, inside `confirm` and `escalate`, also narrows `grossGrams` to a
  // number.
  const isWeighed = grossGrams !== undefined && netGrams !== undefined
  // Notes alone are no reason; they only go along with a ticked box.
  const hasReason = reasons.weightMismatch || reasons.damagedBarrel

  // Goes one step back: from the escalation to the weight, with the reasons kept, and from the
  // weight out of the sheet without a result. The sheet's `onBack` takes the same way.
  const cancel = () => (isEscalating ? setIsEscalating(false) : resolve())
  const confirm = () => {
    if (isWeighed) resolve({ totalWeightInGrams: grossGrams })
  }
  const escalate = () => {
    // Notes of blanks alone become `undefined`. Below, they must follow the spread `reasons`, or
    // the untrimmed text would win.
    const qualityNotes = reasons.qualityNotes.trim() || undefined
    if (isWeighed) resolve({ totalWeightInGrams: grossGrams, escalate: { ...reasons, qualityNotes } })
  }

  // The weight field stands outside both modes, so a gross weight can still be corrected while
  // escalating. The menu and the barrel's details belong to weighing alone.
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen} onBack={cancel}>
      <View style={styles.form}>
        <View style={styles.barrel}>
          <ScanListItem barrel={barrel} isMarked style={styles.barrelRow} />
          {!isEscalating && (
            <View ref={menu.anchorRef}>
              <IconButton glyph="dots-horizontal" label={copy.escalateBarrelLabel} onPress={menu.open} />
            </View>
          )}
        </View>
        <DropdownMenu
          isOpen={menu.isOpen}
          anchor={menu.anchor}
          items={[{ label: copy.escalateBarrelLabel, isDestructive: true, onPress: () => setIsEscalating(true) }]}
          onDismiss={menu.close}
        />
        {!isEscalating && <BarrelInfoCompact barrel={barrel} />}

        <View>
          <Title>{copy.wetWeightLabel}</Title>
          <View style={styles.weights}>
            <View style={styles.gross}>
              <Text variant="bodyMedium">{copy.grossLabel}</Text>
              <TextField
                aria-label={copy.grossLabel}
                value={grossText}
                onChangeText={setGrossText}
                inputMode="decimal"
                unit={copy.kgLabel}
              />
            </View>
            <Weight sign="=" label={copy.netLabel} value={toKgLabel(netGrams, copy.kgLabel)} />
            <Weight sign="+" label={copy.tareLabel} value={toKgLabel(barrel.getTareWeightInGrams(), copy.kgLabel)} />
          </View>
        </View>

        {isEscalating && <EscalationFields value={reasons} onChange={setReasons} />}
        {isEscalating ? (
          <ButtonRow>
            <CustomButton
              label={copy.cancelButtonLabel}
              onPress={cancel}
              style={styles.outlined}
              textStyle={{ color: theme.colors.onSurface }}
            />
            <CustomButton
              label={copy.escalateButtonLabel}
              isDisabled={!isWeighed || !hasReason}
              onPress={escalate}
              style={isWeighed && hasReason && { backgroundColor: theme.colors.error }}
            />
          </ButtonRow>
        ) : (
          <ButtonRow>
            <CustomButton label={copy.cancelButtonLabel} variant="secondary" onPress={cancel} />
            <CustomButton label={copy.confirmButtonLabel} isDisabled={!isWeighed} onPress={confirm} />
          </ButtonRow>
        )}
      </View>
    </BottomSheet>
  )
}

/**
 * As a component below `BottomSheet` it reads the context value that holds there. The same `use`
 * in `WetWeightSheet` would read the one from above the sheet.
 */
function Title({ children }: { children: string }) {
  return (
    <Text variant="titleMedium" role="heading" nativeID={use(SheetTitleId)} style={{ fontWeight: '700' }}>
      {children}
    </Text>
  )
}

/** A weight that follows from the gross one. */
function Weight({ sign, label, value }: { sign: string; label: string; value: string }) {
  const styles = getStyles(useAppTheme())
  return (
    <View style={styles.weight}>
      <Text variant="bodyMedium">{label}</Text>
      <View style={styles.value}>
        <Text variant="titleMedium">{sign}</Text>
        <Text variant="titleMedium" style={styles.amount}>
          {value}
        </Text>
      </View>
    </View>
  )
}

/**
 * The typed weight gets 4 parts of the width and the two derived ones 3 each: of 100 points left
 * after the gaps, 40, 30 and 30.
 */
const getStyles = ({ colors }: AppTheme) =>
  StyleSheet.create({
    form: { gap: styleTokens.spacing.md },
    barrel: {
      flexDirection: 'row',
      alignItems: 'center',
      borderRadius: styleTokens.radius.sm,
      backgroundColor: colors.inversePrimary,
    },
    barrelRow: { flex: 1, borderRadius: styleTokens.radius.sm },
    weights: { flexDirection: 'row', gap: styleTokens.spacing.sm },
    gross: { flex: 4 },
    weight: { flex: 3 },
    value: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.xs },
    outlined: { borderWidth: 1, borderColor: colors.outline, backgroundColor: 'transparent' },
    amount: { flex: 1, textAlign: 'center' },
  })
