/*
 * Checks the page around the application at two window sizes. In a large window the application
 * runs in an iframe with a panel beside it, so locators are split between `phone` and `panel`. In
 * a low, wide window the sign-in form stands in the page itself.
 */
import { journey } from '../harness'
import { signIn, signInForm } from './signIn'

journey(
  'a newcomer at a computer learns who to be, and has the barrels at hand that a screen asks for',
  async ({ page }) => {
    await page.setViewportSize({ width: 1400, height: 980 })
    await page.goto('/')
    const phone = page.frameLocator('iframe')
    const panel = page.getByRole('complementary', { name: 'Around the phone' })
    await panel.getByRole('radio', { name: 'Operator' }).tap()
    await panel.getByText('operator@tapro.example').waitFor()

    await signIn(phone, 'operator')
    await phone.getByRole('button', { name: /Need to be checked in/ }).tap()
    await phone.getByRole('button', { name: /Need to be weighed/ }).tap()
    await phone.getByRole('radio', { name: /3 barrels/ }).tap()
    await phone.getByRole('button', { name: 'Proceed to Weighing' }).tap()
    // The list must be ready for a scan before the panel taps a tag.
    await phone.getByText('Scan barrel NFC').waitFor()
    // `nth` counts from zero, so this is the third tag on offer.
    await panel.getByRole('button', { name: /^Tap / }).nth(2).tap()
    await phone.getByRole('textbox', { name: 'Gross:' }).waitFor()
  },
)

journey('on a phone that lies sideways the application has the screen for itself', async ({ page }) => {
  await page.setViewportSize({ width: 915, height: 412 })
  await page.goto('/')
  // A page locator doesn't look into iframes, so finding the form here shows that there is no
  // frame around it.
  await signInForm(page).waitFor()
})
