import { getDocument, GlobalWorkerOptions } from 'pdfjs-dist/legacy/build/pdf.mjs'
import workerSrc from 'pdfjs-dist/legacy/build/pdf.worker.min.mjs?url'

GlobalWorkerOptions.workerSrc = workerSrc

/** The build copies these folders of pdf.js into the app (vite.config.ts). */
const shipped = (folder: string) => new URL(`/pdfjs/${folder}/`, location.href).href

export async function openPdf(content: Blob) {
  return getDocument({
    data: await content.arrayBuffer(),
    // Chinese text in a font that the file does not embed cannot be read without the CMaps.
    cMapUrl: shipped('cmaps'),
    standardFontDataUrl: shipped('standard_fonts'),
    wasmUrl: shipped('wasm'),
    isEvalSupported: false,
  }).promise
}
