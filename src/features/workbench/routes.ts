/*
 * Maps the addresses of to-dos, memos and outfit pictures to their pages. Each component sits
 * behind a dynamic import, so its code is loaded when the route asks for it. Where two addresses
 * share a component, the props tell them apart.
 */
import type { Routes } from '@/platform/navigation'

/**
 * One loader serves both addresses, and `mine` is passed only on the second.
 */
const todoList = () => import('./todos/TodoList.vue')
const pictureDetail = () => import('./outfits/PictureDetail.vue')

/**
 * `satisfies` checks the table against Routes and still keeps the exact addresses in its type.
 */
export default {
  '/sub-workbench/pages/todoList': { component: todoList },
  '/sub-workbench/pages/myTodoList': { component: todoList, props: { mine: true } },
  '/sub-workbench/pages/sub/todoDetail': { component: () => import('./todos/TodoDetail.vue') },
  '/sub-workbench/pages/memoList': { component: () => import('./memos/MemoList.vue') },
  '/sub-workbench/pages/sub/memoDetail': { component: () => import('./memos/MemoDetail.vue') },
  '/sub-workbench/pages/model': { component: () => import('./outfits/OutfitChange.vue') },
  '/sub-workbench/pages/exhibitionImg': { component: () => import('./outfits/OutfitResult.vue') },
  '/sub-workbench/pages/modelList': { component: () => import('./outfits/ModelGallery.vue') },
  '/sub-workbench/pages/modelDetail': { component: pictureDetail, props: { title: '换装图片' } },
  '/sub-workbench/pages/productList': { component: () => import('./outfits/ProductGallery.vue') },
  '/sub-workbench/pages/productDetail': { component: pictureDetail, props: { title: '图片详情' } },
} satisfies Routes
