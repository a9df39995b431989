/*
 * Shows the header rows and avatars side by side with fixed props, so their variants can be
 * compared. Nothing here holds state, and the presses lead nowhere.
 */
import { Avatar } from '@/app/kit/headers/Avatar'
import { ScreenTitleRow } from '@/app/kit/headers/ScreenTitleRow'
import { StatusBarRow } from '@/app/kit/headers/StatusBarRow'
import { STATUS_AVATAR_VARIANT, StatusPhoto } from '@/app/kit/headers/StatusPhoto'
import { Row, Section } from './Section'

/**
 * Stands in for the handlers, so that the buttons which depend on one being passed can be seen
 * without navigating.
 */
const nothing = () => {}

export function HeaderPieces() {
  // The first status bar has a build label and no way back; the second has a labelled way back,
  // debug mode and a disabled offline photo. The title rows go through no sync, running and
  // failed.
  return (
    <Section title="Headers">
      <StatusBarRow
        onLogoPress={nothing}
        onMenuPress={nothing}
        buildLabel="Build 0.1.0 int: print"
        isDebugMode={false}
        photo={<StatusPhoto isOnline onPress={nothing} />}
      />
      <StatusBarRow
        onBack={nothing}
        backLabel="Leave"
        onLogoPress={nothing}
        onMenuPress={nothing}
        isDebugMode
        photo={<StatusPhoto isOnline={false} isDisabled onPress={nothing} />}
      />
      <ScreenTitleRow title="Pick Up Barrels from:" subtitle="Konongo Facility" onBack={nothing} />
      <ScreenTitleRow title="Barrels at farmer" onBack={nothing} sync="running" />
      <ScreenTitleRow title="Return Filled Barrels to:" subtitle="Konongo" onBack={nothing} sync="failed" isDebugMode />
      <Row>
        <Avatar photoUrl="/no-such-photo.jpg" />
        <StatusPhoto variant={STATUS_AVATAR_VARIANT.LARGE} isOnline />
      </Row>
    </Section>
  )
}
