/** A button that can't be pressed is grey in both themes. */
export const disabledButton = { fill: '#e9e9e9', caption: '#666666' } as const
