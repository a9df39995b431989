/** Reads codes that are shown to it in some other way than before a lens. */
export interface CodeCamera {
  /** Gives the function that ends it. */
  watch(onRead: (code: string) => void): () => void
}

/** A handset has a camera of its own. */
export const simulatedCamera: CodeCamera | undefined = undefined
