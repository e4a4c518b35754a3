/*
 * Sends texts and pictures to WeChat when the build has a chat app id, and to the system's share
 * sheet otherwise; files go to the sheet in either case. Pictures and files pass through
 * `cacheFile` first, because both ways take an address and not a Blob.
 */
import { Share, type ShareOptions } from '@capacitor/share'
import { CapacitorWechat, type WechatShareOptions } from '@capgo/capacitor-wechat'
import { cacheFile } from '../files/phone'
import { pictureName } from '../files/read'
import type { ShareOutcome, Sharing } from './types'

const CHAT_SCENE = 0

/** capacitor.config.ts hands the same setting to the plugin. */
const hasChatAppId = Boolean(import.meta.env.MORAVEL_WECHAT_APP_ID)

async function toSheet(options: ShareOptions): Promise<ShareOutcome> {
  await Share.share(options)
  return 'shared'
}

async function toChat(options: Omit<WechatShareOptions, 'scene'>): Promise<ShareOutcome> {
  // Asked before sharing, so that a missing chat app becomes an outcome of its own and not a
  // failure.
  if (!(await CapacitorWechat.isInstalled()).installed) return 'unavailable'
  await CapacitorWechat.share({ scene: CHAT_SCENE, ...options })
  return 'shared'
}

export const phoneSharing: Sharing = {
  text: (text) => (hasChatAppId ? toChat({ type: 'text', text }) : toSheet({ text })),

  async picture(content, title) {
    const uri = await cacheFile(content, pictureName(content))
    return hasChatAppId
      ? toChat({ type: 'image', imageUrl: uri, title })
      : toSheet({ files: [uri], title })
  },

  file: async (content, name) => toSheet({ files: [await cacheFile(content, name)], title: name }),
}
