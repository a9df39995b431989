/*
 * Shows whatever the icon and picture modules export, so a new export appears here without a
 * change.
 */
import { Image } from 'react-native'
import * as icons from '@/app/kit/icons'
import * as pictures from '@/app/kit/pictures'
import { Row, Section } from './Section'

export function PicturePieces() {
  // Each icon is rendered with no props, so that module may export only components that can do
  // without them.
  return (
    <>
      <Section title="Icons">
        <Row>
          {Object.entries(icons).map(([name, Icon]) => (
            <Icon key={name} />
          ))}
        </Row>
      </Section>
      <Section title="Pictures">
        <Row>
          {Object.entries(pictures).map(([name, picture]) => (
            <Image key={name} alt={name} source={picture} resizeMode="contain" style={{ width: 84, height: 90 }} />
          ))}
        </Row>
      </Section>
    </>
  )
}
