/** Money received from customers and paid to suppliers. */
import type { PaymentLine, ReceiptLine } from '@/api/types/document'
import type { Payment, Receipt } from '@/api/types/money-document'
import type { Numeric } from '@/common/values'
import { defineArea, DocumentKind, findDocument, plus, refuse, Status } from '../core/index.ts'
import type { Company } from '../core/index.ts'
import { settleAccounts } from './accounts.ts'
import { employees } from './staff.ts'

