/** Sales orders of all four editions. */
import { defineArea } from '../core/index.ts'

export default defineArea({
  rights: [
    {
      module: 'saleModule',
      group: 'saleOrder',
      suffixed: true,
      name: '销售单',
      actions: [
        'list',
        'detail',
        'add',
        'edit',
        'del',
        'abolish',
        'print',
        'receipt',
        'unitPrice',
        'costPrice',
        'temporaryEdit',
      ],
      sales: ['list', 'detail', 'add', 'unitPrice'],
    },
  ],
})
