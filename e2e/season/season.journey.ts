import { journey } from '../harness'
import { PageHandset } from './PageHandset'
import { spendSeason } from './season'

journey('one barrel of cocoa goes through all hands, from the farmer to the lorry', async ({ newPage, server }) => {
  const [operator, driver, supervisor] = [await newPage(), await newPage(), await newPage()]
  await spendSeason(
    {
      operator: new PageHandset(operator),
      driver: new PageHandset(driver),
      supervisor: new PageHandset(supervisor),
    },
    server,
  )
})
