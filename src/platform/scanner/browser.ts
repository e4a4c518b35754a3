import { createApp } from 'vue'
import { takeBackKey } from '../backKey'
import { promptText } from '../dialogs'
import CameraView from './CameraView.vue'
import type { ScannedCode } from './types'

async function openCamera() {
  try {
    return await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } })
  } catch {
    return undefined
  }
}

async function watchCamera(stream: MediaStream) {
  const holder = document.body.appendChild(document.createElement('div'))
  const cleanUps: (() => void)[] = []
  try {
    return await new Promise<ScannedCode | undefined>((onDone, onFail) => {
      const view = createApp(CameraView, { stream, onDone, onFail })
      view.mount(holder)
      cleanUps.push(
        view.unmount,
        takeBackKey(() => onDone(undefined)),
      )
    })
  } finally {
    for (const cleanUp of cleanUps) cleanUp()
    holder.remove()
    for (const track of stream.getTracks()) track.stop()
  }
}

export async function scan() {
  const stream = await openCamera()
  if (stream) return watchCamera(stream)

  const typed = await promptText({
    title: '输入条码',
    content: '没有可用的相机，请输入条码或二维码的内容',
  })
  return typed ? { text: typed, type: '手动输入' } : undefined
}
