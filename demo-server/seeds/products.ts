/*
 * Holds the tables from which the demo catalogue is made. seededProduct turns one ProductSeed into
 * a product, finding units, colours, specs and category by name and taking picture colours from
 * swatches. Names are therefore the links between the tables, so a spelling has to be changed
 * wherever it occurs. unitNames and productSeeds are keyed by edition, and a new edition needs an
 * entry in both.
 */
import type { Edition } from '../core/index.ts'

// prettier-ignore
export const swatches: Record<string, string> = {
  藏青: '27395f', 米白: 'e9e1cf', 黑色: '2b2b2e', 酒红: '8a2b3d', 雾蓝: '8aa6bf', 卡其: 'bfa37c', 墨绿: '2f5748', 浅粉: 'e8b9c0', 银灰: 'a9adb3',
}

/**
 * A row with two colours and two specs becomes four SKUs; one with neither still becomes one.
 */
export interface ProductSeed {
  /**
   * Has to be unique within an edition, because completeLine takes the first product whose number
   * matches a typed one.
   */
  number: string
  name: string
  category: string
  /**
   * The name of the stock unit, which seededProduct also uses as the bulk and cut unit.
   */
  unit: string
  /**
   * For one stock unit. A pack's purchase price is worked out from it: 18 apiece and 24 to the box
   * make 432.
   */
  cost: number
  /**
   * Also for one stock unit, and the base of derived prices, such as 0.9 of it for wholesale and
   * 1.5 times it for cutting.
   */
  price: number
  /**
   * An empty list sets useColor to 0. The order decides the colour numbers, 1# for the first, and
   * a name missing from swatches gets a default picture colour.
   */
  colors: string[]
  specs?: string[]
  /** What its picture shows, if not cloth. */
  shape?: string
  /** A larger unit and how many stock units it holds. */
  pack?: [unit: string, holds: number]
}

/**
 * Covers each unit and pack that productSeeds names for the edition. The raw materials of xb also
 * need 米 and 条, which seededProduct ensures itself.
 */
export const unitNames: Record<Edition, string[]> = {
  textile: ['米', '码', '公斤'],
  zd: ['米', '码', '条', '个', '卷', '包'],
  xb: ['个', '套', '箱'],
  bh: ['个', '条', '包', '瓶', '箱'],
}

// prettier-ignore
export const productSeeds: Record<Edition, ProductSeed[]> = {
  textile: [
    { number: 'M1001', name: '全棉府绸', category: '棉布', unit: '米', cost: 12.5, price: 18, colors: ['藏青', '米白', '雾蓝'] },
    { number: 'M1002', name: '弹力斜纹', category: '棉布', unit: '米', cost: 16, price: 23.5, colors: ['卡其', '黑色', '墨绿'] },
    { number: 'H2001', name: '高捻雪纺', category: '化纤', unit: '米', cost: 8.2, price: 12.8, colors: ['浅粉', '米白'] },
    { number: 'H2002', name: '醋酸缎面', category: '化纤', unit: '米', cost: 26, price: 38, colors: ['酒红', '墨绿', '黑色'] },
    { number: 'Z3001', name: '精梳汗布', category: '针织', unit: '公斤', cost: 32, price: 45, colors: ['银灰', '米白'] },
    { number: 'Y4001', name: '水洗亚麻', category: '麻布', unit: '米', cost: 21, price: 32, colors: ['米白', '雾蓝'] },
  ],
  zd: [
    { number: 'ZD101', name: '尼龙平纹带', category: '织带', unit: '米', cost: 0.8, price: 1.3, colors: ['藏青', '黑色'], specs: ['20mm', '25mm'], pack: ['卷', 100], shape: 'reel' },
    { number: 'ZD102', name: '涤纶人字带', category: '织带', unit: '米', cost: 0.5, price: 0.9, colors: ['卡其', '米白'], specs: ['20mm', '38mm'], pack: ['卷', 100], shape: 'reel' },
    { number: 'SJ201', name: '提花松紧带', category: '松紧带', unit: '米', cost: 1.4, price: 2.2, colors: ['酒红', '黑色'], specs: ['25mm', '38mm'], pack: ['卷', 50], shape: 'reel' },
    { number: 'LL301', name: '树脂拉链', category: '拉链', unit: '条', cost: 1.1, price: 1.8, colors: ['墨绿', '银灰'], specs: ['5号', '8号'], pack: ['包', 100], shape: 'zip' },
    { number: 'KJ401', name: '合金插扣', category: '扣具', unit: '个', cost: 1.6, price: 2.6, colors: ['银灰', '黑色'], specs: ['25mm'], pack: ['包', 50], shape: 'buckle' },
  ],
  xb: [
    { number: 'LG801', name: '万向轮拉杆箱', category: '拉杆箱', unit: '个', cost: 128, price: 199, colors: ['雾蓝', '银灰', '黑色'], specs: ['20寸', '24寸'], shape: 'suitcase' },
    { number: 'LG802', name: '铝框旅行箱', category: '拉杆箱', unit: '个', cost: 215, price: 328, colors: ['墨绿', '银灰'], specs: ['20寸', '28寸'], shape: 'suitcase' },
    { number: 'SJ501', name: '商务双肩包', category: '背包', unit: '个', cost: 52, price: 89, colors: ['藏青', '黑色'], specs: ['中号', '大号'], shape: 'backpack' },
    { number: 'SJ502', name: '学生护脊书包', category: '背包', unit: '个', cost: 41, price: 68, colors: ['浅粉', '藏青'], specs: ['小号', '中号'], shape: 'backpack' },
    { number: 'NB301', name: '牛皮托特包', category: '女包', unit: '个', cost: 96, price: 158, colors: ['卡其', '酒红'], specs: ['中号'], shape: 'tote' },
  ],
  bh: [
    { number: 'B1001', name: '不锈钢保温杯', category: '厨房用品', unit: '个', cost: 18, price: 32, colors: ['墨绿', '米白'], specs: ['350ml', '500ml'], pack: ['箱', 24], shape: 'flask' },
    { number: 'B2001', name: '纯棉毛巾', category: '家纺', unit: '条', cost: 4.5, price: 8.9, colors: ['浅粉', '雾蓝'], specs: ['中号'], pack: ['箱', 60] },
    { number: 'B3001', name: '折叠收纳箱', category: '收纳', unit: '个', cost: 15, price: 26, colors: ['卡其', '银灰'], specs: ['中号', '大号'], pack: ['箱', 10], shape: 'box' },
    { number: 'B4001', name: '原木抽纸', category: '清洁日化', unit: '包', cost: 1.6, price: 2.8, colors: [], pack: ['箱', 48], shape: 'tissues' },
    { number: 'B4002', name: '薰衣草洗衣液', category: '清洁日化', unit: '瓶', cost: 13, price: 22.5, colors: ['雾蓝'], specs: ['2kg', '3kg'], pack: ['箱', 6], shape: 'bottle' },
  ],
}

/** Articles that the service knows by barcode, and that no demo company carries. */
// prettier-ignore
export const articles = [
  { barCode: '6909876000011', productName: '竹纤维洗碗巾', productNumber: 'B5001', specName: '10片装', unitName: '袋', imgList: [] },
]
