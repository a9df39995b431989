import { useNavigation } from '@react-navigation/native'
import type { ComponentProps, ReactNode } from 'react'
import { StyleSheet, View } from 'react-native'
import { ScanList, TotalActionList, WhichVolume } from '@/app/components/barrels'
import { t } from '@/app/core/texts'
import { styleTokens, useIsShortPhone } from '@/app/core/theme'
import { Screen } from '@/app/frame/screen'
import { KeyboardSpace } from '@/app/kit/keyboard'
import { ScanSheets } from './ScanSheets'
import type { Scanning } from './useScanning'

type ScanScreenProps<Answer> = Pick<
  ComponentProps<typeof ScanList>,
  'withVolume' | 'withWeight' | 'withEscalation' | 'editable'
> & {
  scan: Scanning<Answer>
  title: string
  subtitle?: string
  /** What stands above the list: whose barrels they are, and how many are left. */
  children: (answer: Answer) => ReactNode
  onBarrelPress?: ComponentProps<typeof ScanList>['onPress']
  /** What else has to be filled in, above the totals, as soon as a barrel is listed. */
  footer?: ReactNode
  confirmLabel: string
  /** It is so anyway while nothing is listed. */
  isConfirmDisabled?: boolean
  onConfirm: () => void
  /** The screen's own, beside those that every scanning screen has. */
  sheets?: ReactNode
}

/** What every scanning screen stands in. A screen adds what it scans for, and what is done with the list in the end. */
export function ScanScreen<Answer>({
  scan,
  title,
  subtitle,
  children,
  withVolume = WhichVolume.Barrel,
  withWeight,
  withEscalation,
  editable,
  onBarrelPress,
  footer,
  confirmLabel,
  isConfirmDisabled = false,
  onConfirm,
  sheets,
}: ScanScreenProps<Answer>) {
  const navigation = useNavigation()
  const isShortPhone = useIsShortPhone()
  const { barrels, scannedBarrel, guard, load, leave } = scan

  return (
    <Screen
      guard={guard}
      load={load}
      failedLabel={t('general.barrelSelectManuallyList.failedToLoadErrorLabel')}
      isLoading={!barrels}
      title={title}
      subtitle={subtitle}
      onBack={() => leave(navigation.goBack)}
      footer={
        barrels && (
          <>
            <TotalActionList
              barrels={barrels}
              // The list needs the room of the totals by size.
              withDetails={!isShortPhone}
              withVolume={withVolume}
              withWeight={withWeight}
              confirmCtaLabel={confirmLabel}
              isCTADisabled={isConfirmDisabled || barrels.length === 0}
              onConfirm={onConfirm}
            >
              {barrels.length > 0 && footer}
            </TotalActionList>
            <KeyboardSpace />
          </>
        )
      }
      sheets={
        <>
          <ScanSheets scan={scan} />
          {sheets}
        </>
      }
    >
      {answer => (
        <View style={styles.content}>
          {children(answer)}
          {barrels && (
            <ScanList
              barrels={barrels}
              scannedBarrel={scannedBarrel}
              withVolume={withVolume}
              withWeight={withWeight}
              withEscalation={withEscalation}
              editable={editable}
              onPress={onBarrelPress}
              style={styles.list}
            />
          )}
        </View>
      )}
    </Screen>
  )
}

const styles = StyleSheet.create({
  content: { flex: 1, gap: styleTokens.spacing.normal, paddingHorizontal: styleTokens.spacing.md },
  list: { flex: 1 },
})
