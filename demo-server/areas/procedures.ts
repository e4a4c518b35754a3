/** The company's trades (工种) and its catalogue of procedures. */
import type { Procedure } from '@/api/procedure'
import { Collection, defineArea, type Edition } from '../core/index.ts'

export const jobs = new Collection<{ name: string }>('jobs', { unique: ['name'] })

/** `cost` is the usual piece rate. */
export const procedures = new Collection<Procedure & { code: string; cost: number }>('procedures', {
  unique: ['name'],
  view: ({ jobId }, company) => ({ jobName: jobs.find(company, jobId)?.name }),
})

type Seed = [name: string, number: string, job: string, cost: number]

const catalogue: Partial<Record<Edition, Seed[]>> = {
  textile: [
    ['验布', 'INSPECTION', '检验工', 0.12],
    ['打卷', 'ROLLING', '包装工', 0.18],
    ['包装', 'PACKING', '包装工', 0.08],
  ],
  xb: [
    ['开料', 'MATERIAL_OPENING', '裁剪工', 1.2],
    ['车缝', 'SEWING', '车工', 4.5],
    ['组装', 'ASSEMBLY', '装配工', 3.2],
    ['包装', 'PACKING', '装配工', 0.8],
  ],
}

export default defineArea({
  routes: {
    ...jobs.routes({ list: '/xbc/job/list' }),
    ...procedures.routes({ list: '/procedure/list' }),
  },

  seed(session) {
    catalogue[session.company.edition]?.forEach(([name, number, job, cost], index) => {
      const jobId = jobs.ensure(session, { name: job }).id
      procedures.add(session, { name, number, jobId, cost, code: `GX0${index + 1}` })
    })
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
