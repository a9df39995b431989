/** The numbers that the application has called, the last one last. */
export const dialled: string[] = []
