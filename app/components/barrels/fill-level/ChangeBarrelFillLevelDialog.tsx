/*
 * Shows one barrel with a slider for its fill level and records the chosen litres on confirmation.
 * The opener passes the barrel and a callback through the controller; the slider reports each move
 * to the form, which writes through the entity manager only if the level differs. The callback
 * runs once the level is kept, and a failed write leaves the sheet open with a message.
 */
import { use, useRef, useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { useSentry } from '@/app/frame/crash-reports'
import { tellThatNothingWasSaved } from '@/app/frame/guard'
import { CustomButton } from '@/app/kit/buttons'
import { BottomSheet, useModalController } from '@/app/kit/sheets'
import { SheetTitleId } from '@/app/kit/sheets/SheetTitleId'
import type { Barrel } from '@/domain/collection'
import { entityManager } from '@/domain/kernel'
import { MarkedBarrelItem } from '../sheets/MarkedBarrelItem'
import { BarrelFillLevelSlider } from './BarrelFillLevelSlider'

type FillLevelData = {
  barrel: Barrel
  /** The level is kept. Whoever opened the sheet closes it now. */
  onConfirm: () => void
}

export const useChangeBarrelFillLevelDialogController = () => useModalController<FillLevelData, void>()
type FillLevelController = ReturnType<typeof useChangeBarrelFillLevelDialogController>

/** Asks how full a barrel is, and records it. */
export function ChangeBarrelFillLevelDialog({ controller }: { controller: FillLevelController }) {
  const { ref, isOpen, data } = controller
  if (!data) return null
  return (
    <BottomSheet bottomSheetRef={ref} isOpen={isOpen}>
      <FillLevelForm key={data.barrel.id} {...data} />
    </BottomSheet>
  )
}

/**
 * Mounted under the barrel's id as key, so a choice made for one barrel can't carry over to
 * another.
 */
function FillLevelForm({ barrel, onConfirm }: FillLevelData) {
  const { capture } = useSentry('ChangeBarrelFillLevelDialog')
  // Stays undefined until the slider is moved; the slider works out its starting level itself.
  const [chosenLitres, setChosenLitres] = useState<number>()
  // A ref changes at once, whereas state would still read false in a second tap handled before the
  // next render.
  const isConfirming = useRef(false)

  const record = async (volumeInLiters: number): Promise<boolean> => {
    const recorded = await entityManager().do(() => barrel.harvestVolumeEstimated({ volumeInLiters }))
    if (recorded.isOk()) return true
    capture(recorded.error, { section: 'harvestVolumeEstimated' })
    tellThatNothingWasSaved(recorded.error)
    return false
  }
  const confirm = async () => {
    if (isConfirming.current) return
    isConfirming.current = true
    // Compared with the barrel's present volume, not with whether the slider moved: 50 to 40 and
    // back to 50 writes nothing.
    const isUnchanged = chosenLitres === undefined || chosenLitres === barrel.harvest?.volumeInLiters
    const isKept = isUnchanged || (await record(chosenLitres))
    // Released after a failure too, so that the person can try again.
    isConfirming.current = false
    if (isKept) onConfirm()
  }

  return (
    <View style={styles.form}>
      <View nativeID={use(SheetTitleId)}>
        <MarkedBarrelItem barrel={barrel} />
      </View>
      <BarrelFillLevelSlider barrel={barrel} onVolumeChange={setChosenLitres} />
      <CustomButton
        label={t('field.farmerPickupFilled.changeFillLevelCta')}
        variant="secondary"
        onPress={() => void confirm()}
      />
    </View>
  )
}

const styles = StyleSheet.create({ form: { gap: styleTokens.spacing.md } })
