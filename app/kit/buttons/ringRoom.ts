import { styleTokens } from '@/app/core/theme'

/** For a button without a ground of its own: the ring of the focus stands beside what it holds, and not on it. */
export const ringRoom = { marginHorizontal: -styleTokens.spacing.xs, paddingHorizontal: styleTokens.spacing.xs }
