/*
 * Registers a barrel and writes its tag twice, first on an empty tag and then over the earlier
 * content.
 */
import { button } from '../field/pickup'
import { signIn } from '../shell/signIn'
import { openBarrelTags, registerBarrel } from '../tags/tags'
import { journey } from './index'

journey('a tag from the factory is written for a new barrel, and once more', async ({ phone }) => {
  const tag = { uid: '04b100016e7f80' }
  // Takes two touches: the first brings up the question, and the second, after "Yes", does the
  // writing.
  const write = async (question: string) => {
    await phone.touchTag(tag)
    await phone.getByText(question).waitFor()
    await button(phone, 'Yes').tap()
    await phone.touchTag(tag)
    await phone.getByText('NFC tag written successfully').waitFor()
    await button(phone, 'OK').tap()
  }

  await signIn(phone, 'operator')
  await openBarrelTags(phone)
  await registerBarrel(phone, '4711')
  await phone.getByText('Barrel 004711').waitFor()
  // The same tag serves both times, so the second question differs only because the first writing
  // lasted.
  await write('NFC tag is empty. Proceed to writing?')

  await phone.getByRole('textbox', { name: 'Label Number' }).fill('4711')
  await phone.getByRole('button', { name: '004711' }).tap()
  await button(phone, 'Write Tag').tap()
  await write('Overwrite the NFC tag?')
})
