/** Runs in the page: what nobody could press there, by finger or by keyboard, and which texts are cut off. */
export function findMisfits(): string[] {
  const CONTROLS =
    'button, input, textarea, [role=button], [role=radio], [role=checkbox], [role=switch], [role=tab], [role=menuitem], [role=slider]'
  const find = (selector: string) =>
    [...document.querySelectorAll<HTMLElement>(selector)].filter(
      part => !part.closest('[inert], [aria-hidden=true]') && part.checkVisibility({ opacityProperty: true }),
    )
  const nameOf = (part: HTMLElement) => `"${part.ariaLabel || part.textContent || part.outerHTML}"`

  const scrollerOf = (part: Element | null): Element | null => {
    if (!part) return null
    const { overflowX, overflowY } = getComputedStyle(part)
    return /auto|scroll/.test(overflowX + overflowY) ? part : scrollerOf(part.parentElement)
  }

  const whyOutOfReach = (part: HTMLElement): string | undefined => {
    if (part.tabIndex < 0 && part.ariaDisabled !== 'true') return 'is left out by the keyboard'
    part.scrollIntoView({ block: 'center', inline: 'center', behavior: 'instant' })
    const { left, right, top, bottom } = part.getBoundingClientRect()
    const places = [0.1, 0.5, 0.9].map(x => document.elementFromPoint(left + (right - left) * x, (top + bottom) / 2))
    const scroller = scrollerOf(part)
    const isOutside = left < -1 || right > innerWidth + 1 || places.includes(null)
    if (isOutside || (!scroller && bottom > innerHeight + 1)) return 'lies outside the window'
    // Neighbours in a list may touch.
    const isPart = (at: Element) => part.contains(at) || at.contains(part) || (scroller && scrollerOf(at) === scroller)
    const cover = places.find(at => at && !isPart(at))
    return cover ? `lies under ${cover.outerHTML.slice(0, 200)}` : undefined
  }

  /** Where one sees what is written, and not the box around it. */
  const frameOf = (part: HTMLElement) => {
    const text = document.createRange()
    text.selectNodeContents(part)
    const { left, right, top, bottom } = text.getBoundingClientRect()
    const frame = { left, right, top, bottom }
    for (let around = part.parentElement; around; around = around.parentElement) {
      const { overflowY } = getComputedStyle(around)
      if (overflowY === 'auto' || overflowY === 'scroll') break
      if (overflowY === 'visible') continue
      const window = around.getBoundingClientRect()
      frame.top = Math.max(frame.top, window.top)
      frame.bottom = Math.min(frame.bottom, window.bottom)
    }
    return frame
  }

  const isCutOff = (part: HTMLElement): boolean => {
    if (part instanceof HTMLInputElement) return part.scrollWidth > part.clientWidth + 1
    const { left, right } = frameOf(part)
    // The blank at which a line breaks stands beyond its end.
    const blank = Number.parseFloat(getComputedStyle(part).fontSize) / 3
    for (let around: Element | null = part; around; around = around.parentElement) {
      const { overflowX, textOverflow } = getComputedStyle(around)
      // Some names stay on one line, whatever their length, and end in dots.
      if (textOverflow === 'ellipsis') return false
      if (overflowX === 'auto' || overflowX === 'scroll') return false
      const frame = around.getBoundingClientRect()
      if (overflowX !== 'visible' && (left < frame.left - 1 || right > frame.right + blank)) return true
    }
    return left < -1 || right > innerWidth + blank
  }

  const misfits = find(CONTROLS).flatMap(part => {
    const why = whyOutOfReach(part)
    return why ? [`${nameOf(part)} ${why}`] : []
  })

  const hasText = (part: HTMLElement) =>
    part instanceof HTMLInputElement || [...part.childNodes].some(node => node.nodeType === Node.TEXT_NODE)
  const texts = find('#root *').filter(hasText)
  const cutOff = texts.filter(isCutOff).map(part => `${nameOf(part)} is cut off`)

  // Lines that run into each other, within what scrolls together: what floats above it may cover it for a while.
  // Rows to choose from are as high as the handset's own setting asks, which the page doesn't know of.
  const isInChoice = (part: HTMLElement) => part.closest('[role=checkbox], [role=radio]') !== null
  const written = texts
    .filter(part => !isInChoice(part))
    .map(part => ({ part, scroller: scrollerOf(part), frame: frameOf(part) }))
  const mixedUp = written.flatMap((one, index) =>
    written
      .slice(index + 1)
      .filter(({ part, scroller, frame }) => {
        const height = Math.min(one.frame.bottom, frame.bottom) - Math.max(one.frame.top, frame.top)
        const width = Math.min(one.frame.right, frame.right) - Math.max(one.frame.left, frame.left)
        const isApart = scroller === null || scroller !== one.scroller || one.part.contains(part)
        return !isApart && width > 4 && height > 12
      })
      .map(({ part }) => `${nameOf(one.part)} and ${nameOf(part)} lie on each other`),
  )
  return [...misfits, ...cutOff, ...mixedUp]
}
