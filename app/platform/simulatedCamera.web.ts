import { simulatedCodes } from './simulated/codes'
import { hasSurroundings } from './simulated/hasSurroundings'
import type { CodeCamera } from './simulatedCamera'

/** In place of a lens that nobody can hold a code before. */
export const simulatedCamera: CodeCamera | undefined = hasSurroundings ? simulatedCodes.camera : undefined
