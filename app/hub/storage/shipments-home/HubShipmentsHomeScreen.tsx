/*
 * Lists the hub's shipments on two tabs, in progress and finished, with a filter by grade, and
 * leads to a shipment's progress or to a new shipment. The tab decides what is loaded, while the
 * grade only narrows what has been loaded already. The screen guard wraps the whole screen and
 * also serves the list as its refresh. When a load fails and the result at hand isn't current, the
 * list gets no items rather than those of the other tab.
 */
import { useIsFocused } from '@react-navigation/native'
import { useState } from 'react'
import { StyleSheet, View } from 'react-native'
import { useShipmentLabels } from '@/app/components/shipments'
import { navigate, ROUTES } from '@/app/core/routes'
import { t } from '@/app/core/texts'
import { styleTokens } from '@/app/core/theme'
import { useScreenGuard } from '@/app/frame/guard'
import { FilterChips, FloatingButton, ToggleButtons } from '@/app/kit/buttons'
import { type FarmHarvestGrade, FarmHarvestGrades } from '@/domain/kernel'
import { StockList } from '../StockList'
import { ShipmentCard } from './ShipmentCard'
import { useShipments } from './useShipments'

/** The shipment tab of the hub's home. */
export function HubShipmentsHomeScreen() {
  const copy = useHubShipmentsHomeScreenCopy()
  const guard = useScreenGuard({ isOnline: true, requestGeolocation: false })
  // Part of the loader's key, so the two tabs count as different questions and a switch asks
  // again.
  const [isPreparing, setIsPreparing] = useState(true)
  // Undefined means no filter. With 'premium' chosen, only premium shipments of the current tab
  // stay in the list, without another load.
  const [grade, setGrade] = useState<FarmHarvestGrade>()
  // The focus state is passed as `runWhen`, which ties loading to this screen being the one in
  // front.
  const load = useShipments({ isPreparing, runWhen: useIsFocused() })
  // What is in progress must not pass for what is finished when that could not be loaded.
  const shown = load.error && !load.isCurrent ? [] : load.result
  return (
    <guard.ScreenGuardUI>
      <View style={styles.screen}>
        <ToggleButtons
          buttons={copy.tabs}
          selectedValue={isPreparing}
          onSelect={setIsPreparing}
          style={styles.margin}
        />
        <FilterChips chips={copy.grades} selected={grade} onSelect={setGrade} isWide />
        <StockList
          load={load}
          items={shown.filter(({ shipment }) => !grade || shipment.grade === grade)}
          keyOf={({ shipment }) => shipment.id}
          renderItem={({ item }) => (
            <ShipmentCard
              item={item}
              onPress={({ shipment }) => navigate(ROUTES.HUB_SHIPMENT_PROGRESS, { shipmentId: shipment.id })}
            />
          )}
          hint={copy.noShipmentsHint}
          refresh={guard}
        />
        <FloatingButton glyph="plus" label={copy.newShipmentLabel} onPress={() => navigate(ROUTES.HUB_NEW_SHIPMENT)} />
      </View>
    </guard.ScreenGuardUI>
  )
}

/**
 * The first grade chip carries no value, which matches the undefined `grade` that lets each
 * shipment through. The tab values are the booleans that `isPreparing` takes, so the toggle can
 * set the state directly.
 */
const useHubShipmentsHomeScreenCopy = () => {
  const { gradeValue } = useShipmentLabels()
  return {
    tabs: [
      { label: t('hub.shipments.inProgress'), value: true },
      { label: t('hub.shipments.finished'), value: false },
    ],
    grades: [
      { label: t('hub.shipments.allFilter') },
      ...FarmHarvestGrades.map(value => ({ label: gradeValue(value), value })),
    ],
    noShipmentsHint: t('hub.shipments.noShipmentsHint'),
    newShipmentLabel: t('hub.newShipment.headerTitle'),
  }
}

const styles = StyleSheet.create({
  screen: { flex: 1, gap: styleTokens.spacing.sm, paddingTop: styleTokens.spacing.sm },
  margin: { marginHorizontal: styleTokens.spacing.md },
})
