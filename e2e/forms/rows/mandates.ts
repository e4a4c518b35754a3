import type { Form } from '../form'

export default [
  {
    name: 'factory binding',
    page: '/sub-factory/mandate/companyList',
    // A code binds once, so the demo's binding is cancelled to be made again.
    async fill(app) {
      await app.sends('/customer/accessCode/revokeAccess', () => app.tap('取消关联'))
      await app.open('/sub-factory/mandate/bind', { code: 'JG1001' })
    },
    button: '授权绑定',
    save: '/customer/accessCode/binding',
  },
] satisfies Form[]
