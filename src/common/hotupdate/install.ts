import { showLoading, showModal, toast } from '@/platform/dialogs'
import { failureOf } from '@/platform/failure'
import { startDownload, type DownloadedPackage, type DownloadProgress } from '@/platform/installer'
import { restartApp } from '@/platform/lifecycle'

function captionOf(progress: DownloadProgress) {
  if (progress.state === 'connected') return '已连接到服务器'
  return `  正在下载${Math.floor((progress.downloadedSize * 100) / progress.totalSize)}%  `
}

async function download(address: string) {
  const waiting = showLoading('正在下载')
  let failure = '更新失败-03'
  try {
    const task = await startDownload(address, (progress) => waiting.setText(captionOf(progress)))
    failure = '下载失败'
    return await task.finished
  } catch {
    toast(failure)
    return undefined
  } finally {
    waiting.hide()
  }
}

const tell = (content: string) => showModal({ content, showCancel: false })

async function install(downloaded: DownloadedPackage) {
  try {
    await downloaded.install()
  } catch (error) {
    const { code, message } = failureOf(error)
    await tell(`安装wgt文件失败[${code}]：${message}`)
    return
  }
  await tell('应用资源更新完成！是否重启应用！')
  await restartApp()
}

/** Android's update. The last question can be declined even when the update is forced. */
export async function downloadAndInstall(address: string) {
  const downloaded = await download(address)
  const question = { title: '更新提示', content: '新版本已经准备好，是否更新应用？' }
  if (downloaded && (await showModal(question))) await install(downloaded)
}
