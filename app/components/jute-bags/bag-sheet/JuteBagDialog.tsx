/*
 * Shows one jute bag in a form sheet and answers with an action that the caller carries out. The
 * kind worked out from the bag, which is new, add, update or view, picks the title, the fields and
 * the buttons. All input lives in one `entry`, which is opened from the bag, replaced on each
 * change and read again on each render to learn what may be submitted. Only the submit button
 * hands over that input. The other actions answer at once and drop what was typed.
 */
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { Text } from 'react-native-paper'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { CustomButton, SegmentedButtons } from '@/app/kit/buttons'
import { ButtonRow } from '@/app/kit/buttons/ButtonRow'
import { IconButton } from '@/app/kit/buttons/IconButton'
import { PillButton } from '@/app/kit/buttons/PillButton'
import { CustomSwitch, DropdownMenu, useDropdownMenu } from '@/app/kit/controls'
import { FormSheet, type ModalController, SheetHeader, useModalController } from '@/app/kit/sheets'
import type { BatchId } from '@/domain/processing'
import { JuteBagFacts } from './JuteBagFacts'
import { JuteBagWeights } from './JuteBagWeights'
import {
  type JuteBagDialogArgs,
  type JuteBagDialogResult,
  juteBagDialogKind,
  openEntry,
  readEntry,
  storedTotalInGrams,
  THIS_BATCH,
  typeShare,
} from './juteBagEntry'
import { ShareFields, WeightField } from './ShareFields'

type Controller = ModalController<JuteBagDialogArgs, JuteBagDialogResult>

export const useJuteBagDialogController = (): Controller => useModalController()

/** Shows a jute bag, takes the weights of what is in it, and answers with what is to be done. It records nothing. */
export function JuteBagDialog({ controller }: { controller: Controller }) {
  return (
    <FormSheet controller={controller}>{(data, onAnswer) => <JuteBagForm bag={data} onAnswer={onAnswer} />}</FormSheet>
  )
}

type JuteBagFormProps = { bag: JuteBagDialogArgs; onAnswer: (result?: JuteBagDialogResult) => void }

/**
 * Completes the answers that only name an action: nothing is sealed, removed or changed. Pressing
 * move after typing a weight therefore gives that weight up. All these answers share the same two
 * arrays, so a receiver must not alter them.
 */
const NO_CHANGES = { isSeal: false, removedBatchIds: [], changedRows: [] }

function JuteBagForm({ bag, onAnswer }: JuteBagFormProps) {
  const copy = useJuteBagDialogCopy()
  // The initializer runs once, when the form is mounted. If `bag` changed later, the input would
  // stay as it is.
  const [entry, setEntry] = useState(() => openEntry(bag))
  // Derived on each render and not kept in state, so the result and the permission to submit
  // cannot fall behind the input.
  const { isWeighingLater, canSeal, canSubmit, result } = readEntry(bag, entry)
  const kind = juteBagDialogKind(bag)
  // Returns a handler for a button and does not answer by itself. The answer follows when the
  // handler is pressed.
  const answer = (action: JuteBagDialogResult['action']) => () => onAnswer({ action, ...NO_CHANGES })
  const cancel = () => onAnswer()

  // The menu is left out for a bag that is new, already damaged or in a shipment. In a new bag the
  // total weight is typed as the share of this batch. The seal switch can be used freely for a new
  // bag, while for the others it waits for `canSeal`. It is hidden while viewing and when weighing
  // is put off.
  return (
    <View style={styles.form}>
      <SheetHeader
        title={copy.titles[kind]}
        onBack={cancel}
        right={
          kind !== 'new' && !bag.damage && !bag.isInShipment && <JuteBagMenu onReportDamage={answer('report-damage')} />
        }
      />
      <JuteBagFacts bag={bag} onMove={answer('move')} onResolveDamage={answer('resolve-damage')} />

      {kind === 'new' && (
        <SegmentedButtons
          buttons={copy.weighModes}
          selectedValue={entry.weighMode}
          onSelect={weighMode => setEntry({ ...entry, weighMode })}
        />
      )}
      {kind === 'new' && !isWeighingLater && (
        <WeightField
          label={copy.totalWeightLabel}
          value={entry.shares[THIS_BATCH]}
          onChange={typed => setEntry(typeShare(bag, entry, THIS_BATCH, typed))}
        />
      )}
      {(kind === 'add' || kind === 'update') && <ShareFields bag={bag} entry={entry} onChange={setEntry} />}
      {kind === 'view' && (
        <StoredWeights bag={bag} onBatchPress={batchId => onAnswer({ action: 'view-batch', batchId, ...NO_CHANGES })} />
      )}

      {bag.isSealed && !bag.isReadOnly && (
        <View style={styles.sealed}>
          <Text variant="bodyLarge" style={styles.sealedLabel}>
            {copy.sealedLabel}
          </Text>
          <PillButton label={copy.unsealCta} onPress={answer('unseal')} />
        </View>
      )}
      {kind !== 'view' && !isWeighingLater && (
        <CustomSwitch
          label={copy.sealLabel}
          isSelected={entry.isSealOn}
          isDisabled={kind !== 'new' && !canSeal}
          onPress={isSealOn => setEntry({ ...entry, isSealOn })}
        />
      )}

      <ButtonRow>
        <CustomButton variant="secondary" label={kind === 'view' ? copy.closeCta : copy.cancelCta} onPress={cancel} />
        {kind !== 'view' && (
          <CustomButton label={copy.submitCtas[kind]} isDisabled={!canSubmit} onPress={() => onAnswer(result)} />
        )}
      </ButtonRow>
    </View>
  )
}

/** Damage is reported seldom, and never by a stray touch. */
function JuteBagMenu({ onReportDamage }: { onReportDamage: () => void }) {
  // The anchor and the two handlers are used here, and the rest goes to the menu as it is.
  // `collapsable={false}` keeps Android from flattening the wrapper away, which would leave the
  // ref without a native view.
  const { anchorRef, open, close, ...menu } = useDropdownMenu()
  const items = [{ label: t('general.juteBags.juteBag.reportDamageCta'), onPress: onReportDamage }]
  return (
    <View ref={anchorRef} collapsable={false}>
      <IconButton glyph="dots-vertical" label="More" onPress={open} />
      <DropdownMenu {...menu} items={items} onDismiss={close} />
    </View>
  )
}

type StoredWeightsProps = { bag: JuteBagDialogArgs; onBatchPress: (batchId: BatchId) => void }

/**
 * The total comes from the bag and is not added up from the rows shown here, so leaving out a row
 * does not change it.
 */
function StoredWeights({ bag, onBatchPress }: StoredWeightsProps) {
  const { hasThisBatch, isReadOnly, thisBatchWeightInGrams } = bag
  const label = t('general.juteBags.juteBag.thisBatchLabel')
  const thisBatch = { key: THIS_BATCH, label, weightInGrams: thisBatchWeightInGrams }
  // The row of this batch stands first. It is left out only if the bag is read-only and the batch
  // has no share in it. A bag that can still be changed shows the row even without a share.
  return (
    <JuteBagWeights
      rows={[
        ...(hasThisBatch || !isReadOnly ? [thisBatch] : []),
        ...bag.rows.map(row => ({ key: row.juteBagHarvestId, ...row })),
      ]}
      totalInGrams={storedTotalInGrams(bag)}
      onRowPress={onBatchPress}
    />
  )
}

/**
 * New and add share a title but not the label of the submit button. There are titles for four
 * kinds and submit labels for three, because viewing has nothing to submit. The form therefore has
 * to rule out `view` before it looks up a label. `as const` keeps the modes as the literals 'now'
 * and 'later' and not as plain strings.
 */
const useJuteBagDialogCopy = () => {
  const title = t('general.juteBags.juteBag.title')
  const addTitle = t('general.juteBags.juteBag.addTitle')
  return {
    titles: { new: addTitle, add: addTitle, update: title, view: title },
    weighModes: [
      { label: t('general.juteBags.juteBag.weighNow'), value: 'now' },
      { label: t('general.juteBags.juteBag.weighLater'), value: 'later' },
    ] as const,
    totalWeightLabel: t('general.juteBags.juteBag.totalWeightLabel'),
    sealLabel: t('general.juteBags.juteBag.sealLabel'),
    sealedLabel: t('general.juteBags.juteBag.sealedLabel'),
    unsealCta: t('general.juteBags.juteBag.unsealCta'),
    cancelCta: t('general.juteBags.juteBag.cancelCta'),
    closeCta: t('general.juteBags.juteBag.closeCta'),
    submitCtas: {
      new: t('general.juteBags.juteBag.addJuteBagCta'),
      add: t('general.juteBags.juteBag.addCta'),
      update: t('general.juteBags.juteBag.updateCta'),
    },
  }
}

/**
 * The sealed label takes the free width and so pushes the unseal button to the right edge.
 */
const styles = StyleSheet.create({
  form: { gap: styleTokens.spacing.normal },
  sealed: { flexDirection: 'row', alignItems: 'center', gap: styleTokens.spacing.sm },
  sealedLabel: { flex: 1 },
})
