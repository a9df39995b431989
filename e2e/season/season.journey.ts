import { journey } from '../harness'
import { PageHandset } from './PageHandset'
import { spendSeason } from './season'

// Several times longer on a busy machine, where others work on it side by side.
journey('one barrel of cocoa goes through all hands', { timeout: 400_000 }, async ({ newPage, server }) => {
  const operator = new PageHandset(await newPage())
  const driver = new PageHandset(await newPage())
  const supervisor = new PageHandset(await newPage())
  await spendSeason({ operator, driver, supervisor }, server)
})
