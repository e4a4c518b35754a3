/** The category trees of the demo companies. The seeded products find theirs by name. */
import type { Edition } from '../core/index.ts'

export interface CategoryTree {
  [name: string]: CategoryTree
}

export const categoryTrees: Record<Edition, CategoryTree> = {
  textile: {
    梭织: { 天然纤维: { 棉布: {}, 麻布: {} }, 化纤: {} },
    针织: {},
    家纺: {},
  },
  zd: { 带类: { 织带: {}, 松紧带: {} }, 五金辅料: { 拉链: {}, 扣具: {} } },
  xb: { 拉杆箱: {}, 软包: { 背包: {}, 女包: {} } },
  bh: { 家居: { 厨房用品: {}, 收纳: {} }, 清洁日化: {} },
}
