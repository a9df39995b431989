import { cleanup } from '@testing-library/react'
import { afterEach } from 'vitest'

// What a test has drawn would go on working, and fail, after the page is gone.
afterEach(cleanup)
