/*
 * Explains a database's trouble in one of four texts and offers a single button. For a damaged
 * file the button replaces the database before restarting the application; for other reasons it
 * just restarts.
 */
import { useState } from 'react'
import { t } from '@/app/core/texts'
import { restartApplication } from '@/app/platform/restart'
import { type DatabaseTrouble, isCopyOfServer, TaproSdk } from '@/client'
import { okAsync } from '@/domain/kernel'
import { Notice } from './Notice'

/** Says why the application can't use one of its databases, and offers the way on. */
export function DatabaseNotice({ trouble }: { trouble: DatabaseTrouble }) {
  const [isRunning, setIsRunning] = useState(false)
  const [failure, setFailure] = useState<string>()
  const isDamaged = trouble.reason === 'file damaged'

  const goOn = async () => {
    setIsRunning(true)
    // okAsync() stands in for the replacement when there is nothing to prepare, so both cases go
    // through the same check.
    const prepared = await (isDamaged ? TaproSdk.replaceDatabase(trouble.database) : okAsync())
    // isRunning stays true on success, which keeps the button locked until the restart. After a
    // failure it is released for another try, and the failure's message takes the subtitle's
    // place.
    if (prepared.isOk()) return restartApplication()
    setFailure(prepared.error.message)
    setIsRunning(false)
  }
  const { label, subtitle, title } = describe(trouble)
  const action = { label, isRunning, run: () => void goOn() }
  return <Notice title={title} subtitle={failure ?? subtitle} action={action} />
}

function describe({ database, reason, error }: DatabaseTrouble) {
  const copy = (name: 'damagedCopy' | 'damagedRecords' | 'storageFull' | 'unavailable') => ({
    title: t(`auth.databaseNotice.${name}.title`),
    subtitle: t(`auth.databaseNotice.${name}.subtitle`, { database, reason: error.message }),
    label: t(`auth.databaseNotice.${name}.cta`),
  })
  if (reason === 'storage full') return copy('storageFull')
  if (reason !== 'file damaged') return copy('unavailable')
  // Only a damaged file gets this far, and its text depends on whether the database is merely a
  // copy of the server's data.
  return copy(isCopyOfServer(database) ? 'damagedCopy' : 'damagedRecords')
}
