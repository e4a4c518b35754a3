/** Shows pictures full screen, starting with the one at `index`. */
export async function previewPhotos(addresses: readonly string[], index = 0) {
  if (addresses.length === 0) return
  const { openViewer } = await import('./viewer')
  openViewer([...addresses], index)
}
