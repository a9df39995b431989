import { useEffect } from 'react'
import { useSelector } from 'react-redux'
import { selectHasLostLastStep, selectHasServerEndedSession } from '@/app/core/store'
import { t } from '@/app/core/texts'
import { useBackPress } from '@/app/platform/useBackPress'
import { type Credentials, SigninForm } from './SigninForm'
import { useSignin } from './useSignin'

type SigninScreenProps = {
  /** What a first visitor has already entered: the session opens without another press. */
  entered?: Credentials
  /** Leads back to the session that the device still holds: without a network nobody can sign in again. */
  onBack?: () => void
}

export function SigninScreen({ entered, onBack }: SigninScreenProps) {
  const hasServerEndedSession = useSelector(selectHasServerEndedSession)
  const hasLostLastStep = useSelector(selectHasLostLastStep)
  const endedLabel = t(hasLostLastStep ? 'auth.signin.lastStepLostLabel' : 'auth.signin.sessionEndedLabel')
  const { signin, isSigningIn, isRefused } = useSignin()
  // Two sessions must not be opened at the same time.
  useBackPress(isSigningIn ? undefined : onBack)

  // biome-ignore lint/correctness/useExhaustiveDependencies: once
  useEffect(() => {
    if (entered) signin(entered)
  }, [])

  return (
    <SigninForm
      initial={entered}
      notice={hasServerEndedSession ? endedLabel : undefined}
      isSigningIn={isSigningIn}
      isRefused={isRefused}
      onSubmit={signin}
    />
  )
}
