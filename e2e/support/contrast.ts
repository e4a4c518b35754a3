/**
 * Runs in the page. Names the texts under `top` whose contrast is below 4.5:1. On a gradient the
 * worst of its colours counts. Disabled controls are meant to be faint.
 */
export function faintTexts(top: HTMLElement) {
  type Colour = { channels: number[]; alpha: number }
  const EXEMPT = ':disabled, [aria-disabled=true], [aria-hidden=true], [class*="--disabled"]'

  // Gives one entry for each rgb() or rgba() in the text, and an empty list when there is none. A
  // missing alpha counts as 1, and opacity scales it: 0.5 at opacity 0.5 becomes 0.25.
  const coloursIn = (css: string, opacity = 1): Colour[] =>
    [...css.matchAll(/rgba?\((.*?)\)/g)].map(([, numbers = '']) => {
      const [red = 0, green = 0, blue = 0, alpha = 1] = numbers.split(',').map(Number)
      return { channels: [red, green, blue], alpha: alpha * opacity }
    })

  // Blends a colour onto an opaque ground. Black at alpha 0.5 over white gives 255 - 127.5,
  // rounded to 128.
  const over = (ground: number[], { channels, alpha }: Colour) =>
    ground.map((under, index) => Math.round(under + (channels[index]! - under) * alpha))

  // Pairs each ground with each colour of the layer, then drops duplicates so that the list does
  // not swell with depth. An empty layer changes nothing.
  function paint(grounds: number[][], layer: Colour[]) {
    if (layer.length === 0) return grounds
    const painted = grounds.flatMap((ground) => layer.map((colour) => over(ground, colour)))
    return [...new Map(painted.map((ground) => [ground.join(), ground])).values()]
  }

  /** The colours that may lie behind an element's text, and how opaque the element is. */
  const backdrops = new Map<Element, { grounds: number[][]; opacity: number }>()
  // Works from the root down by recursion, starting on white. The map keeps each result, so shared
  // ancestors are computed once.
  function backdropOf(element: Element | null): { grounds: number[][]; opacity: number } {
    if (!element) return { grounds: [[255, 255, 255]], opacity: 1 }
    const known = backdrops.get(element)
    if (known) return known

    const parent = backdropOf(element.parentElement)
    const style = getComputedStyle(element)
    const opacity = parent.opacity * Number(style.opacity)
    // CSS names the topmost image first, so the order is reversed to paint from the bottom up.
    const gradients = style.backgroundImage.split('gradient(').reverse()
    const layers = [style.backgroundColor, ...gradients].map((css) => coloursIn(css, opacity))
    const tint = getComputedStyle(element, '::before')
    // A ::before counts only when it covers the whole element, and it is painted over the
    // backgrounds.
    if (tint.inset === '0px') layers.push(coloursIn(tint.backgroundColor, Number(tint.opacity)))

    const backdrop = { grounds: layers.reduce(paint, parent.grounds), opacity }
    backdrops.set(element, backdrop)
    return backdrop
  }

  function luminance(channels: number[]) {
    const [red = 0, green = 0, blue = 0] = channels
      .map((channel) => channel / 255)
      .map((part) => (part <= 0.04045 ? part / 12.92 : ((part + 0.055) / 1.055) ** 2.4))
    return 0.2126 * red + 0.7152 * green + 0.0722 * blue
  }

  // The order of the arguments does not matter. Results run from 1 to 21, as in 1.05 / 0.05 for
  // white and black.
  function contrast(one: number[], other: number[]) {
    const both = [luminance(one) + 0.05, luminance(other) + 0.05]
    return Math.max(...both) / Math.min(...both)
  }

  function textOf(element: Element) {
    if (element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement) {
      const pseudo = element.value ? null : '::placeholder'
      return { text: element.value || element.placeholder, pseudo }
    }
    // Only the element's own text nodes count, since nested text is judged at its own element.
    const own = [...element.childNodes].filter((node) => node instanceof Text)
    return { text: own.map(({ data }) => data.trim()).join(''), pseudo: null }
  }

  // Keyed by colour and ratio, so a fault that repeats is reported once, with the last text found.
  const faint = new Map<string, string>()
  for (const element of top.querySelectorAll('*')) {
    const { text, pseudo } = textOf(element)
    if (!text || element.closest(EXEMPT)) continue
    if (!element.checkVisibility({ opacityProperty: true, visibilityProperty: true })) continue

    const { grounds, opacity } = backdropOf(element)
    const { color } = getComputedStyle(element, pseudo)
    const [ink] = coloursIn(color, opacity)
    if (!ink) continue
    // Translucent ink takes on some of each ground, so it is blended before being compared with
    // that ground.
    const worst = Math.min(...grounds.map((ground) => contrast(over(ground, ink), ground)))
    if (worst < 4.5) faint.set(`${color} has a contrast of ${worst.toFixed(2)}`, text.slice(0, 20))
  }
  return [...faint].map(([fault, text]) => `"${text}" in ${fault}`)
}
