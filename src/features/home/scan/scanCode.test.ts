/*
 * Feeds scanned texts to `toScanPage` and reads from the navigation stack which page it opened and
 * with what query. The server is faked by a table of codes, and the stack is emptied before each
 * case, so a page on top can only come from the scan under test.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { fakeServer, ok } from '@/common/testing'
import { toast } from '@/platform/dialogs'
import { setRoutes, stack, topPage } from '@/platform/navigation/stack'
import { protectedStorage } from '@/platform/storage'
import { toScanPage } from './scanCode'

// With `spy` the real functions still run, but their calls are recorded, which the check on
// `toast` needs.
vi.mock('@/platform/dialogs', { spy: true })

const LINK = 'https://example.test/#/pages/index/mandatelogin'
const SCAN_RESULT = '/pages/tabbar/home/scanResult'
const anyPage = { component: async () => ({ default: {} }) }
/**
 * Looked up by the code exactly as sent: had `a%41=#` been decoded to `aA=#`, no entry would be
 * found.
 */
const codes: Record<string, object> = {
  ours: { isBind: true, companyId: 7, factoryName: 'A&B #1 100%' },
  theirs: { isBind: true, companyId: 8 },
  free: { isBind: false },
  'a%41=#': { isBind: false },
}

beforeEach(() => {
  // The proxy answers any path with the same page, so the targets need not be registered here.
  setRoutes(new Proxy({}, { get: () => anyPage }), () => '/')
  stack.value = []
  // The company's id is text here and a number in the answers, so `ours` passes only if the
  // comparison ignores the type.
  protectedStorage.set('companyObj', { companyId: '7' })
  fakeServer(({ data }) => ok(codes[String(data.code)]))
})

// prettier-ignore
it.each([
  ['scanLogin1&x=%41#2', '/pages/tabbar/home/scanLogin', { randomNum: 'scanLogin1&x=%41#2' }],
  ['69&b=%41#c', SCAN_RESULT, { fromNumber: '69&b=%41#c' }],
  [LINK, SCAN_RESULT, { fromNumber: LINK }],
  [`${LINK}?code=ours&orderId=9%41#`, '/sub-factory/mandate/process', { orderId: '9%41#' }],
  [`${LINK}?code=ours`, '/sub-factory/mandate/processList', { keyword: 'A&B #1 100%' }],
  [`${LINK}?code=free&orderId=9`, '/sub-factory/mandate/bind', { code: 'free', orderId: '9' }],
  [`${LINK}?code=a%41=#`, '/sub-factory/mandate/bind', { code: 'a%41=#' }],
])('%s opens %s with the exact text', async (text, path, query) => {
  await toScanPage({ text, type: 'QR_CODE' })
  expect([topPage.value?.path, topPage.value?.query]).toEqual([path, query])
})

it('a code bound to another company leads nowhere', async () => {
  await toScanPage({ text: `${LINK}?code=theirs`, type: 'QR_CODE' })
  expect(toast).toHaveBeenLastCalledWith('该码已绑定公司', 4000)
  expect(topPage.value).toBeUndefined()
})
