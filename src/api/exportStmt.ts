import { urlBuilder } from './entry'

// prettier-ignore
export const exportStmt = {
  saleStmtListUrl: urlBuilder('/exportStmt/saleStmtList', '单个客户账单pdf'),
  saleStmtOrderUrl: urlBuilder('/exportStmt/saleStmtOrder', '单个客户账单pdf'),
  saleStmtList4ExcelUrl: urlBuilder('/exportStmt/saleStmtList4Excel', '单个客户账单excel'),
  saleStmtList4All4ExcelUrl: urlBuilder('/exportStmt/saleStmtList4All4Excel', '所有客户账单excel'),
  saleStmtOrder4Excel: urlBuilder('/exportStmt/saleStmtOrder4Excel', '单个客户账单excel'),
  saleStmtOrder4All4ExcelUrl: urlBuilder('/exportStmt/saleStmtOrder4All4Excel', '所有客户账单excel'),
  purchaseStmtListUrl: urlBuilder('/exportStmt/purchaseStmtList', '单个供应商账单pdf'),
  purchaseStmtOrderUrl: urlBuilder('/exportStmt/purchaseStmtOrder', '单个供应商账单pdf'),
  purchaseStmtList4ExcelUrl: urlBuilder('/exportStmt/purchaseStmtList4Excel', '单个供应商账单excel'),
  purchaseStmtOrder4ExcelUrl: urlBuilder('/exportStmt/purchaseStmtOrder4Excel', '单个供应商账单excel'),
  purchaseStmtList4All4ExcelUrl: urlBuilder('/exportStmt/purchaseStmtList4All4Excel', '所有供应商账单excel'),
  exportTempPdf: urlBuilder('/exportTemp/toPdf', '自定义导出'),
  saleCustomExcel: urlBuilder('/exportStmt/saleCustomExcel', '自定义导出'),
  exportSaleCustomOrderExcel: urlBuilder('/exportStmt/saleCustomOrderExcel', '自定义导出'),
  purchaseCustomExcel: urlBuilder('/exportStmt/purchaseCustomExcel', '自定义导出'),
  purchaseCustomOrderExcel: urlBuilder('/exportStmt/purchaseCustomOrderExcel', '自定义导出'),
  receivableList: urlBuilder('/export/saleStmtList', '应收导出数据excel'),
  payableList: urlBuilder('/export/purchaseStmtList', '应付导出数据excel'),
}
