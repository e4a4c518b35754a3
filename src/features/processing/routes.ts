/*
 * Maps the paths of the processing and development pages to their components. Each component sits
 * behind a dynamic import, so its code is fetched when the route asks for it and not with this
 * table. Where one component serves several paths, the `kind` prop tells it which variant to show.
 * The lists and the line editor name some of these paths as text, so a path renamed here has to be
 * renamed there too.
 */
import type { Routes } from '@/platform/navigation'

/**
 * Serves the receiving notes of lamination and of face layers; general orders have no such path.
 */
const note = () => import('./note/ReceivingNote.vue')
/**
 * Its `kind` is a key of `recordLists`, and each of the six keys has one path below.
 */
const records = () => import('./records/RecordList.vue')
const summary = () => import('./records/SummaryList.vue')
/**
 * Its `kind` is a key of `designLists`, not of `recordLists`, so the two sets of names cannot be
 * swapped.
 */
const designs = () => import('./records/DesignList.vue')
const clothOrder = () => import('./cloth/ClothOrder.vue')
/**
 * Gets the same `kind` as the order page it belongs to, so the two entries of a kind have to
 * agree.
 */
const clothLine = () => import('./cloth/ClothLinePage.vue')

// prettier-ignore
export default {
  '/sub-factory/process/process-th': { component: () => import('./lamination/LaminationOrder.vue') },
  '/sub-factory/process/sub/orderItemTh': { component: () => import('./lamination/ItemPage.vue') },
  '/sub-factory/process/sub/recipe': { component: () => import('./lamination/RecipePage.vue') },
  '/sub-factory/process/process-jdth': { component: note, props: { kind: 'lamination' } },
  '/sub-factory/process/processList-th': { component: records, props: { kind: 'lamination' } },
  '/sub-factory/process/processList-jdth': { component: records, props: { kind: 'laminationNotes' } },
  '/sub-factory/process/processItemList-th': { component: records, props: { kind: 'laminationItems' } },
  '/sub-factory/process/processSummarizing-th': { component: summary, props: { kind: 'lamination' } },

  '/sub-factory/process/process-pgc': { component: clothOrder, props: { kind: 'faceLayer' } },
  '/sub-factory/process/sub/orderItemsPgc': { component: clothLine, props: { kind: 'faceLayer' } },
  '/sub-factory/process/sub/pgcPrint': { component: () => import('./cloth/LabelPage.vue') },
  '/sub-factory/process/process-jdpg': { component: note, props: { kind: 'faceLayer' } },
  '/sub-factory/process/processList-pgc': { component: records, props: { kind: 'faceLayer' } },
  '/sub-factory/process/processList-jdpg': { component: records, props: { kind: 'faceLayerNotes' } },

  '/sub-factory/process/process-pub': { component: clothOrder, props: { kind: 'general' } },
  '/sub-factory/process/sub/orderItemsPub': { component: clothLine, props: { kind: 'general' } },
  '/sub-factory/process/processList-pub': { component: records, props: { kind: 'general' } },
  '/sub-factory/process/processSummarizing': { component: summary, props: { kind: 'general' } },

  '/sub-factory/process/process': { component: () => import('./pattern/PatternOrder.vue') },
  '/sub-factory/process/processList': { component: designs, props: { kind: 'pattern' } },

  '/sub-factory/dev/devDetail': { component: () => import('./development/DevelopmentOrder.vue') },
  '/sub-factory/dev/subItems': { component: () => import('./development/ItemPage.vue') },
  '/sub-factory/dev/devList': { component: designs, props: { kind: 'development' } },
} satisfies Routes
