/** The company's trades (工种), and its procedures by trade. */
import { Collection, defineArea } from '../core/index.ts'
import { procedures } from '../trade/production.ts'

export const jobs = new Collection<{ name: string }>('jobs', { unique: ['name'] })

const tradeOf: Record<string, string> = {
  开料: '裁剪工',
  车缝: '车工',
  组装: '装配工',
  包装: '装配工',
}

export default defineArea({
  routes: {
    ...jobs.routes({ list: '/xbc/job/list' }),
    ...procedures.routes({ list: '/procedure/list' }),
  },

  after: ['production'],
  seed(session) {
    for (const procedure of procedures.rows(session.company)) {
      const name = tradeOf[procedure.name]
      if (name) procedure.jobId = jobs.ensure(session, { name }).id
    }
  },

  // A company that has this group sees trades on the workshop's pages.
  rights: [
    {
      module: 'companyModule',
      group: 'craftManage',
      name: '工种管理',
      actions: ['list'],
      editions: ['xb'],
    },
  ],
})
