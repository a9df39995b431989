/** The handset reads codes by itself. */
export const prepareCodeReader = async (): Promise<void> => {}
