/** Uploads, kept in memory and served back, and the two pages that the login links to. */
import type { Id } from '@/common/values'
import { defineArea, refuse } from '../core/index.ts'
import { productPicture } from '../seeds/pictures.ts'

/**
 * The path has to match the public `GET /files/:id` route below, with the `/api` prefix in front.
 * Uploads and `/attach/url` both take their address from here.
 */
export const addressOf = (id: Id) => `/api/files/${id}`

/**
 * The title and paragraphs go into the markup as they are, so a `<` or `&` in them would be read
 * as HTML. The two pages below pass fixed text.
 */
function htmlPage(title: string, paragraphs: string[]) {
  const html = `<!doctype html>
<html lang="zh-CN">
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${title}</title>
<body style="margin: 20px; font: 15px/1.8 system-ui, sans-serif; color: #323233">
<h2>${title}</h2>
${paragraphs.map((text) => `<p>${text}</p>`).join('\n')}`
  return new Response(html, { headers: { 'content-type': 'text/html; charset=utf-8' } })
}

export default defineArea({
  fileRoutes: {
    'POST /attach/upload': ({ file }: { file?: File | string }, { company, world }) => {
      // A form field can arrive as plain text instead of a file, so a string is refused just like
      // a missing value.
      if (!file || typeof file === 'string') refuse('请选择要上传的文件')
      const id = company.nextId()
      // Kept in `world` rather than with the company, because the public route looks files up
      // without one. The id still comes from the uploader's company.
      world.files.set(id, file)
      return { id, name: file.name, url: addressOf(id), path: `files/${id}` }
    },
  },

  routes: { 'GET /attach/url': ({ id }: { id: Id }) => addressOf(id) },

  publicRoutes: {
    'GET /files/:id': ({ id }: { id: string }, { world }) => {
      const file = world.files.get(id)
      if (!file) return new Response(null, { status: 404 })
      // The sandbox keeps an uploaded page from running scripts as the app.
      const headers = { 'content-type': file.type, 'content-security-policy': 'sandbox' }
      // `stream()` opens a new stream on each call, so a stored file can be served again and
      // again.
      return new Response(file.stream(), { headers })
    },
    'GET /swatches/:hex{[0-9a-f]+}': ({ hex, shape }: { hex: string; shape?: string }) =>
      new Response(productPicture(hex, shape), { headers: { 'content-type': 'image/svg+xml' } }),
    'GET /pages/agreement': () =>
      htmlPage('用户协议', [
        '欢迎使用 Moravel。本演示环境仅供体验和测试，其中的公司、人员和单据均为虚构。',
        '请妥善保管账号和密码，不要在演示环境中录入真实的业务数据。',
      ]),
    'GET /pages/privacy': () =>
      htmlPage('隐私政策', [
        '演示环境的数据只保存在本机内存中，服务停止后即被清除，不会发送给任何第三方。',
        '相机、相册、定位和蓝牙权限只在您使用相应功能时申请。',
      ]),
  },
})
