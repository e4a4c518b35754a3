/*
 * Follows the viewer from a request to its file: the links built, the addresses refused, the names
 * of downloads, the hand-over to the system's viewer, the renewal of a session and the rights of a
 * shown page. Links are built for a fixed user and compared as decoded text, so a change in field
 * order fails. Reading files is mocked, which lets the download test answer according to the link.
 */
import { describe, expect, it, vi } from 'vitest'
import type { WebViewRequest } from '@/common/contracts/webView'
import { $loginUnit } from '@/common/login_unit'
import { readFile } from '@/platform/files'
import { protectedStorage } from '@/platform/storage'
import { exportLink } from './exportLink'
import {
  download,
  downloadName,
  opensInSystemViewer,
  sandboxOf,
  targetOf,
  titleOf,
} from './viewedFile'

vi.mock('@/platform/files')

const user = { token: 'T', companyId: 'C' }
/**
 * Decoding makes the nested JSON readable, and cutting the first '/api' keeps that prefix out of
 * the expectations. No link at all becomes empty text.
 */
const linkOf = (request: WebViewRequest) =>
  decodeURIComponent(exportLink(request, user)?.src ?? '').replace('/api', '')

describe('an export link', () => {
  // Types come as numbers and as text on purpose. Type 7 has no entry in the tables, so it shows
  // which link a side falls back to.
  it.each<[WebViewRequest['from'], number | string, string]>([
    ['customer-excel', 100, '/export/saleStmtList'],
    ['customer-excel', '101', '/exportStmt/saleStmtList4All4Excel'],
    ['customer-excel', '4', '/exportStmt/saleStmtList4Excel'],
    ['customer-excel', 7, '/exportStmt/saleStmtOrder4Excel'],
    ['customer-pdf', '3', '/exportStmt/saleStmtOrder'],
    ['supplier-excel', 200, '/export/purchaseStmtList'],
    ['supplier-excel', 201, '/exportStmt/purchaseStmtList4All4Excel'],
    ['supplier-excel', 7, '/exportStmt/purchaseStmtList4Excel'],
    ['supplier-pdf', '4', '/exportStmt/purchaseStmtList'],
    ['flow-excel', 3, '/export2/settleAccountFlow'],
  ])('of %s %s is %s', (from, exportTypeE, path) => {
    // Without `params` the token is all that is left in the query, and `formatType` must not show
    // up in it.
    expect(linkOf({ from, exportTypeE, formatType: 'xls' })).toBe(`${path}?authorization=T`)
  })

  it('names a supplier in both fields', () => {
    // The pattern is anchored at the end, so it fixes the order of the three fields as well.
    expect(linkOf({ from: 'supplier-pdf', params: { customerId: '7' } })).toMatch(
      /\?customerId=7&supplierId=7&authorization=T$/,
    )
  })

  // Shared by the tests of links with a template, which `templateId` switches on.
  const params = {
    startTime: 'S',
    endTime: 'E',
    templateId: '1',
    templateUrl: 'U',
    orderType: 64,
    remark: 'R',
    isExcludeCash: 0,
    isIncludeDeposit: 1,
    settleAccountIds: [],
    customerId: '7',
  }

  // The same parameters go through three queries. The deposit flag appears for a customer only,
  // and the PDF repeats `orderType` as `styleType`.
  it.each<[WebViewRequest['from'], string]>([
    [
      'customer-excel',
      '/exportStmt/saleCustomOrderExcel?companyId=C&endTime=E&startTime=S&templateId=1&templateUrl=U&authorization=T&settleAccountIds=[]&remark=R&isExcludeCash=0&isIncludeDeposit=1&customerId=7',
    ],
    [
      'supplier-excel',
      '/exportStmt/purchaseCustomOrderExcel?companyId=C&endTime=E&startTime=S&templateId=1&authorization=T&templateUrl=U&settleAccountIds=[]&isExcludeCash=0&remark=R&supplierId=7',
    ],
    [
      'customer-pdf',
      '/exportTemp/toPdf?companyId=C&orderId=7&orderType=64&styleType=64&templateId=1&token=T&extras={"companyId":"C","endTime":"E","startTime":"S","templateId":"1","authorization":"T","settleAccountIds":[],"isExcludeCash":0,"isIncludeDeposit":1,"customerId":"7","remark":"R"}',
    ],
  ])('of %s with a template keeps its field order', (from, link) => {
    expect(linkOf({ from, exportTypeE: '3', params })).toBe(link)
  })

  it("of everybody's statement names no party", () => {
    // `orderId` would stand in the query and `customerId` in `extras`, so both places are checked.
    expect(linkOf({ from: 'customer-pdf', params: { ...params, customerId: '' } })).not.toMatch(
      /orderId|customerId/,
    )
  })
})

// The URL parser trims the leading space and lowers the case, so ' JavaScript:1' is recognised as
// a script address too.
it.each(['javascript:alert(1)', ' JavaScript:1', 'data:text/html,x', 'file:///etc/passwd'])(
  'does not show %s',
  (url) => {
    // The contract flag is set to show that the protocol is checked before the flag turns an
    // address into a PDF.
    expect(targetOf({ url, isContractAttach: true }, user)).toBeUndefined()
  },
)

// In the first name the line break is trimmed, then '..', '/' and the backslash become one
// underscore each, giving '__a_b'. 'apk' is no known extension, so the second falls back to
// 'xlsx'.
it.each([
  [{ fileName: '../a\\b\n', formatType: 'xls' }, 'xlsx', '__a_b.xls'],
  [{ fileName: 'a', formatType: 'apk' }, 'apk', 'a.xlsx'],
  [{}, 'pdf', '文件.pdf'],
])('downloads %o as a plain file name', (request, fileType, name) => {
  expect(downloadName(request as WebViewRequest, fileType)).toBe(name)
})

it('hands a PDF to the system on HarmonyOS up to 4.0.0 only', () => {
  // '4.0' and '' have parts that parse to NaN. A difference of NaN is not above 0, so they count
  // as old versions.
  const versions = ['3.1.0', '4.0', '4.0.0', '', '4.0.1', '4.2.0', '5.0.0']
  const opens = (romVersion: string) =>
    opensInSystemViewer({ romName: 'HarmonyOS', romVersion }, 'pdf')
  expect(versions.filter(opens)).toEqual(['3.1.0', '4.0', '4.0.0', ''])
  expect(opensInSystemViewer({ romName: '', romVersion: '' }, 'pdf')).toBe(false)
})

it('renews an expired session and builds the link again, once', async () => {
  // Only stores a new token, which the second link has to pick up by being built again.
  const relogin = vi.spyOn($loginUnit, 'relogin').mockImplementation(async () => {
    protectedStorage.set('authorization', 'renewed')
    return true
  })
  const expired = new Blob(['{"code":10001,"message":"登录已过期"}'])
  // The answer depends on the link, so a retry with the old one would be refused again.
  vi.mocked(readFile).mockImplementation(async (link) =>
    link.includes('renewed') ? new Blob(['%PDF']) : expired,
  )
  expect(await (await download({ from: 'customer-pdf' })).text()).toBe('%PDF')

  // Now the retry is refused as well. Each download may log in once, which makes two calls over
  // the whole test.
  vi.mocked(readFile).mockResolvedValue(expired)
  await expect(download({ from: 'customer-pdf' })).rejects.toThrow('登录已过期')
  expect(relogin).toHaveBeenCalledTimes(2)
})

// The whole origin has to match: http for https, a longer host name, or our host placed before an
// @ all make the page foreign.
it.each([
  ['/api/pages/agreement', true],
  ['https://sign.example.com/a?b=1', true],
  ['http://sign.example.com/a', false],
  ['https://sign.example.com.example.org/', false],
  ['https://sign.example.com@example.org/', false],
])('lets %s run scripts and choose its title: %s', (address, isOwn) => {
  expect(sandboxOf(address).includes('allow-scripts')).toBe(isOwn)
  // A foreign page gets its host as title, so the requested one must not come back.
  expect(titleOf({ title: '登录', url: address }) === '登录').toBe(isOwn)
})
