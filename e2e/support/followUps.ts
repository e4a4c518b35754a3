import { expect } from '@playwright/test'
import type { App } from './app'
import { choosePicture } from './devices.ts'

/** Fills in what a follow record cannot be saved without. */
export async function fillFollowRecord(app: App, description = '已经完成') {
  await choosePicture(app, () => app.field('添加图片').click())
  await app.pick('抄送', '全选')
  await expect(app.field('抄送')).toHaveValue(/、/)
  await app.field('跟进说明').fill(description)
}
