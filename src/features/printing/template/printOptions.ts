/*
 * Holds the switches of a template print: their labels, which of them the phone keeps, and how
 * they are sent. The options start from restoreOptions, offeredOptions picks those that suit the
 * document, and two mappings turn them into request fields. The preview body includes the job
 * options, so preview and print job agree on them.
 */
import { PrintDocumentType } from '@/common/contracts/print'
import { sameValue } from '@/common/values'
import { storage } from '@/platform/storage'
import type { PrintedDocument } from '../printRequest'

const LABELS = {
  bgcShow: '显示底色',
  showMoney: '显示金额',
  showTotalFinally: '合计最后显示',
  setTotalDebt: '显示最新欠款',
  imgShow: '显示产品图片',
  onlyRel: '只显示关联',
  signTypeShow: '电子签单',
}

export type OptionName = keyof typeof LABELS
type PrintOptions = Record<OptionName, boolean>

/** The switches that the phone remembers, each under its own name, with their defaults. */
const REMEMBERED = {
  bgcShow: false,
  showMoney: true,
  showTotalFinally: false,
  imgShow: false,
  onlyRel: false,
}

export function restoreOptions(): PrintOptions {
  // With ?? a stored false wins over a default of true, as for showMoney.
  const stored = Object.entries(REMEMBERED).map(([name, on]) => [name, storage.get(name) ?? on])
  return { ...Object.fromEntries(stored), setTotalDebt: false, signTypeShow: false }
}

export function rememberOption(name: OptionName, on: boolean) {
  // The debt and signature switches are skipped here, so they start as off each time.
  if (name in REMEMBERED) storage.set(name, on)
}

export function offeredOptions(request: PrintedDocument, companySigns: boolean) {
  const offered: Partial<PrintOptions> = {
    setTotalDebt: sameValue(request.orderType, PrintDocumentType.saleOrder),
    signTypeShow: companySigns && request.signBtnShow,
  }
  // A name that is absent from `offered` counts as offered; only the two entries above can hide a
  // switch.
  return (Object.keys(LABELS) as OptionName[])
    .filter((name) => offered[name] ?? true)
    .map((name) => ({ name, label: LABELS[name] }))
}

/** The options that a printer gets too. */
export const jobOptions = (options: PrintOptions) => ({
  onlyRel: options.onlyRel,
  setTotalDebt: options.setTotalDebt,
  showTotalFinally: options.showTotalFinally,
  hideMoney: !options.showMoney,
})

/**
 * The default lsType of -1 keeps the order type; 13 would replace it.
 */
export const previewBody = (request: PrintedDocument, options: PrintOptions) => ({
  moduleType: request.moduleType,
  orderId: request.orderId,
  orderType: request.lsType > 0 ? request.lsType : request.orderType,
  styleType: request.styleType,
  isShowItemPics: options.imgShow,
  isShowOrange: options.bgcShow,
  ...jobOptions(options),
  signShow: options.signTypeShow,
})
