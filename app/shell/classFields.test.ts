import { expect, test } from 'vitest'
import { checkClassFields } from './classFields'

// The application runs the same check when it starts, so a journey proves it for the bundled code.
test('the test runner treats class fields as the application does', () => {
  expect(checkClassFields).not.toThrow()
})
