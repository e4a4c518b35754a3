import { session } from './session'

type Wording = Partial<Record<'xima-pi' | 'xima-pishu' | 'colorName' | 'colorNo', string>>

/** The words that differ by trade, by industry code. Industry 1 is the fallback. */
export const $jargon: Partial<Record<string, Wording>> = {
  1: { 'xima-pi': '匹', 'xima-pishu': '匹数', colorName: '颜色', colorNo: '色号' },
  8: { colorName: '材质', colorNo: '材质' },
}

export function jargon(key: keyof Wording, fallback = '') {
  return $jargon[session.industry ?? '']?.[key] || fallback || ($jargon[1]?.[key] ?? '')
}
