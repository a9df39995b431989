/*
 * Plays the shared season on three separate phones, one for each role, against one server.
 */
import { spendSeason } from '../season/season'
import { journey } from './index'

journey('one barrel of cocoa goes through all hands', async ({ newPhone, server }) => {
  await spendSeason({ operator: newPhone(), driver: newPhone(), supervisor: newPhone() }, server)
})
