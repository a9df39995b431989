/** The gallery of the kit is a page of the browser alone. */
export const openGallery = (): boolean => false
