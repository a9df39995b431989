declare global {
  interface Window {
    restoreTexts: () => void
  }
}

/** Runs in the page: makes every text twice as large, as on a handset that is set so. Symbols keep their size there. */
export function enlargeTexts() {
  const before: [CSSStyleDeclaration, property: string, size: string][] = []
  const enlarge = (style: CSSStyleDeclaration) => {
    for (const property of ['font-size', 'line-height']) {
      const size = style.getPropertyValue(property)
      if (!size.endsWith('px')) continue
      before.push([style, property, size])
      style.setProperty(property, `${2 * Number.parseFloat(size)}px`)
    }
  }
  for (const { cssRules } of document.styleSheets) {
    for (const rule of cssRules) if (rule instanceof CSSStyleRule) enlarge(rule.style)
  }
  for (const { style } of document.querySelectorAll<HTMLElement>('[style]')) {
    if (!style.fontFamily.includes('material')) enlarge(style)
  }
  window.restoreTexts = () => {
    for (const [style, property, size] of before) style.setProperty(property, size)
  }
}
