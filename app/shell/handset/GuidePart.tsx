/*
 * Fetches a guide from the server and shows, for the chosen role, how to sign in and which steps
 * to try.
 */
import { useEffect, useState } from 'react'
import { Text } from 'react-native-paper'
import { env } from '@/app/core/config'
import { FilterChips } from '@/app/kit/buttons'
import { Part } from './Part'

type Person = { role: string; email: string; steps: string[] }
/**
 * The tuple type promises at least one person, which is what lets the code below fall back on
 * people[0].
 */
type Guide = { signIn: string; people: [Person, ...Person[]] }

/** Who a newcomer can be, and what to try then. Only a server with a demonstration knows it. */
export function GuidePart() {
  const [guide, setGuide] = useState<Guide>()
  const [role, setRole] = useState<string>()
  // Runs once per mount. A failed request or an answer that is not JSON is swallowed, so the guide
  // stays undefined and the part stays hidden.
  useEffect(() => {
    fetch(`${env.BASE_URL}/control/guide`)
      .then(answer => answer.json())
      .then(setGuide)
      .catch(() => {})
  }, [])

  if (!guide?.people) return null
  // Before a chip is pressed role is undefined and nobody matches, so the first person is shown,
  // the same one whose chip is selected.
  const { email, steps } = guide.people.find(person => person.role === role) ?? guide.people[0]
  return (
    <Part title="Who you can be">
      <FilterChips
        chips={guide.people.map(({ role }) => ({ label: role, value: role }))}
        selected={role ?? guide.people[0].role}
        onSelect={setRole}
      />
      <Text selectable>
        {guide.signIn} {email}
      </Text>
      {steps.map((step, index) => (
        <Text key={step}>
          {index + 1}. {step}
        </Text>
      ))}
    </Part>
  )
}
