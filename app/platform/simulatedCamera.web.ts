import { simulatedCodes } from './simulated/codes'
import type { CodeCamera } from './simulatedCamera'

/** Beside the panel, and where a program drives the browser, nobody can hold a code before a lens. */
export const simulatedCamera: CodeCamera | undefined =
  window !== window.top || navigator.webdriver ? simulatedCodes.camera : undefined
