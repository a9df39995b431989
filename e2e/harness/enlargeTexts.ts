/**
 * Runs in the page: makes every text twice as large, as on a handset that is set so. Symbols keep their size there, and
 * what stands in a field grows by half at most. Gives the function that makes them small again.
 */
export function enlargeTexts(): () => void {
  const changes: [CSSStyleDeclaration, property: string, small: string, large: string][] = []
  const enlarge = (style: CSSStyleDeclaration, times: number) => {
    for (const property of ['font-size', 'line-height']) {
      const small = style.getPropertyValue(property)
      if (!small.endsWith('px')) continue
      style.setProperty(property, `${times * Number.parseFloat(small)}px`)
      changes.push([style, property, small, style.getPropertyValue(property)])
    }
  }
  for (const { cssRules } of document.styleSheets) {
    for (const rule of cssRules) if (rule instanceof CSSStyleRule) enlarge(rule.style, 2)
  }
  for (const { style, dataset } of document.querySelectorAll<HTMLElement>('[style]')) {
    if (style.fontFamily.includes('material')) continue
    enlarge(style, dataset.testid?.startsWith('text-input') ? 1.5 : 2)
  }
  return () => {
    for (const [style, property, small, large] of changes) {
      // What was drawn anew has its size already.
      if (style.getPropertyValue(property) === large) style.setProperty(property, small)
    }
  }
}
