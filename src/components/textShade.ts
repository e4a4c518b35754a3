/** Text of this luminance has a contrast of 4.5:1 on a light tint of itself. */
const LIGHTEST_TEXT = 0.14

function luminance(channels: number[]) {
  const [red = 0, green = 0, blue = 0] = channels.map((channel) => (channel / 255) ** 2.2)
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue
}

/** A colour given as `#rrggbb`, darkened as far as text in it needs to be read. */
export function textShade(color: string) {
  const channels = [1, 3, 5].map((at) => parseInt(color.slice(at, at + 2), 16))
  const scale = Math.min(1, (LIGHTEST_TEXT / luminance(channels)) ** (1 / 2.2))
  return `rgb(${channels.map((channel) => Math.floor(channel * scale)).join(' ')})`
}
