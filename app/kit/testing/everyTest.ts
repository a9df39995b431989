import { cleanup } from '@testing-library/react'
import { afterEach, vi } from 'vitest'

// What a test has drawn would go on working, and fail, after the page is gone.
afterEach(cleanup)

// The simulated page has no place to keep a key in.
vi.mock('@/app/platform/sealing', () => ({
  seal: async (text: string) => text,
  unseal: async (text: string) => text,
}))
