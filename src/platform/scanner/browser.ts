import { createApp } from 'vue'
import { promptText } from '../dialogs'
import CameraView from './CameraView.vue'

async function openCamera() {
  try {
    return await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } })
  } catch {
    return undefined
  }
}

async function watchCamera(stream: MediaStream) {
  const holder = document.body.appendChild(document.createElement('div'))
  let unmount = () => {}
  try {
    return await new Promise<string | undefined>((onDone, onFail) => {
      const view = createApp(CameraView, { stream, onDone, onFail })
      view.mount(holder)
      unmount = view.unmount
    })
  } finally {
    unmount()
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
  return typed || undefined
}
