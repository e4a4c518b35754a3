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

/** The pictures of the top level. */
export const categoryPictures: Record<string, string> = {
  梭织: '27395f',
  针织: 'a9adb3',
  家纺: 'e8b9c0',
  带类: '8a2b3d?shape=reel',
  五金辅料: '2f5748?shape=zip',
  拉杆箱: '8aa6bf?shape=suitcase',
  软包: '27395f?shape=backpack',
  家居: '2f5748?shape=flask',
  清洁日化: '8aa6bf?shape=bottle',
}
