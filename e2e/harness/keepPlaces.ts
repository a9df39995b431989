/** Runs in the page: gives the function that scrolls everything back to where it is now. */
export function keepPlaces(): () => void {
  const scrolled = new Map<Element, [left: number, top: number]>()
  for (const part of document.querySelectorAll('*'))
    if (part.scrollLeft || part.scrollTop) scrolled.set(part, [part.scrollLeft, part.scrollTop])
  return () => {
    for (const part of document.querySelectorAll('*')) {
      const [left, top] = scrolled.get(part) ?? [0, 0]
      if (part.scrollLeft !== left || part.scrollTop !== top) part.scrollTo({ left, top, behavior: 'instant' })
    }
  }
}
