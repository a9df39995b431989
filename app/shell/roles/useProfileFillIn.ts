/*
 * While the store holds no profile, this hook asks the server again every 15 seconds. The first
 * answer that is complete goes to the store in one dispatch, with the role and token already
 * there; the query is disabled once the store has a profile.
 */
import { useEffect } from 'react'
import { useDispatch, useSelector } from 'react-redux'
import { selectAccessToken, selectActiveRole, selectUserProfile, setUserData } from '@/app/core/store'
import { useUserProfileControllerMe } from '@/client'

const AGAIN_MS = 15_000

/** Completes a session that was opened while the profile could not be loaded. */
export function useProfileFillIn() {
  const dispatch = useDispatch()
  const accessToken = useSelector(selectAccessToken)
  const activeRole = useSelector(selectActiveRole)
  const isMissing = useSelector(selectUserProfile) === null
  const { data } = useUserProfileControllerMe({ enabled: isMissing, refetchInterval: AGAIN_MS })

  useEffect(() => {
    // An empty list leaves `facility` undefined, so nothing is dispatched and the asking goes on.
    const [facility, ...others] = data?.facilities ?? []
    if (!isMissing || !data?.userProfile || !facility || !activeRole) return
    dispatch(setUserData({ accessToken, activeRole, userProfile: data.userProfile, facilities: [facility, ...others] }))
  }, [isMissing, data, activeRole, accessToken, dispatch])
}
