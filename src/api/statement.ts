import { urlBuilder } from './entry'

export const statement = {
  exportExcel: urlBuilder('/export2/settleAccountFlow'),
}
