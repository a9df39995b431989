/*
 * Opens the app in two tabs and checks that the waiting one explains itself, then goes on by
 * itself, still signed in, once the first is closed.
 */
import { journey } from '../harness'
import { greeting, signIn } from '../shell/signIn'

journey('a second tab says why it waits, and goes on when the first one closes', async ({ page }) => {
  await page.goto('/')
  await signIn(page)
  await greeting(page, 'Samuel').waitFor()

  const second = await page.context().newPage()
  await second.goto('/')
  await second.getByRole('heading', { name: 'Tapro is open in another tab' }).waitFor()
  await page.close()
  await greeting(second, 'Samuel').waitFor()
})
