/*
 * Reads a code with the browser's camera, or lets the user type its content when no camera opens.
 * `scan` obtains the stream and `watchCamera` shows it in a small Vue app of its own, which ends
 * with a code, a failure or the back key. The stream is stopped afterwards, or the camera would
 * stay on.
 */
import { createApp } from 'vue'
import { takeBackKey } from '../backKey'
import { promptText } from '../dialogs'
import { topPage } from '../navigation/stack'
import CameraView from './CameraView.vue'
import type { ScannedCode } from './types'

/**
 * A refusal, a missing camera and a browser without `mediaDevices` all end in `undefined`, which
 * leads `scan` to the typed input.
 */
async function openCamera() {
  try {
    return await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } })
  } catch {
    return undefined
  }
}

function stop(stream: MediaStream) {
  for (const track of stream.getTracks()) track.stop()
}

async function watchCamera(stream: MediaStream) {
  const holder = document.body.appendChild(document.createElement('div'))
  const cleanUps: (() => void)[] = []
  try {
    return await new Promise<ScannedCode | undefined>((onDone, onFail) => {
      const view = createApp(CameraView, { stream, onDone, onFail })
      view.mount(holder)
      // Filled only after mounting: if that throws, there is no view to unmount and no back key to
      // release.
      cleanUps.push(
        view.unmount,
        takeBackKey(() => onDone(undefined)),
      )
    })
  } finally {
    for (const cleanUp of cleanUps) cleanUp()
    holder.remove()
    stop(stream)
  }
}

export async function scan() {
  const page = topPage.value
  const stream = await openCamera()
  // The browser may ask for a while, and the user be gone by then.
  if (topPage.value !== page) return void (stream && stop(stream))
  if (stream) return watchCamera(stream)

  const typed = await promptText({
    title: '输入条码',
    content: '没有可用的相机，请输入条码或二维码的内容',
  })
  return typed ? { text: typed, type: '手动输入' } : undefined
}
