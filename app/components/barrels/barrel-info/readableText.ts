export const capitalizeFirstLetter = (text: string): string => text.charAt(0).toUpperCase() + text.slice(1)

/** Makes a stored status readable: "awaiting-checkin" becomes "awaiting checkin". */
export const transformDashedText = (text: string): string => text.trim().replace(/[_-]+/g, ' ').replace(/\s+/g, ' ')
