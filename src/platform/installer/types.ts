export type DownloadProgress =
  { state: 'connected' } | { state: 'receiving'; downloadedSize: number; totalSize: number }

export interface DownloadedPackage {
  /** Rejects, with a `code` and a `message`, unless the system has installed it. */
  install(): Promise<void>
}

export interface Installer {
  /** Rejects when the download cannot start; `finished` rejects unless it ends with status 200. */
  startDownload(
    url: URL,
    onProgress: (progress: DownloadProgress) => void,
  ): Promise<{ finished: Promise<DownloadedPackage> }>
}
