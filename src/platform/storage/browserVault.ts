/*
 * Keeps one secret text in IndexedDB, encrypted with AES-GCM. Each write replaces the single
 * record with a new key, a new IV and the cipher text, and reading needs all three from the same
 * write. `inStore` opens and closes the database around each request.
 */
import type { Vault } from './vault'

interface Sealed {
  /** Not extractable: the browser uses it on our behalf but never hands out its bytes. */
  key: CryptoKey
  iv: Uint8Array<ArrayBuffer>
  cipher: ArrayBuffer
}

const STORE = 'vault'

function resultOf<T>(request: IDBRequest<T>) {
  return new Promise<T>((resolve, reject) => {
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error)
  })
}

async function inStore<T>(mode: IDBTransactionMode, act: (store: IDBObjectStore) => IDBRequest<T>) {
  const opening = indexedDB.open('moravel')
  // Runs when the database is first created, since it is opened without a version number; another
  // store would need a higher version.
  opening.onupgradeneeded = () => opening.result.createObjectStore(STORE)
  const database = await resultOf(opening)
  try {
    return await resultOf(act(database.transaction(STORE, mode).objectStore(STORE)))
  } finally {
    database.close()
  }
}

export const browserVault: Vault = {
  async read() {
    const sealed = await inStore<Sealed | undefined>('readonly', (store) => store.get('sealed'))
    if (!sealed) return undefined
    const { key, iv, cipher } = sealed
    return new TextDecoder().decode(
      await crypto.subtle.decrypt({ name: 'AES-GCM', iv }, key, cipher),
    )
  },

  async write(text) {
    const key = await crypto.subtle.generateKey({ name: 'AES-GCM', length: 256 }, false, [
      'encrypt',
      'decrypt',
    ])
    const iv = crypto.getRandomValues(new Uint8Array(12))
    const clear = new TextEncoder().encode(text)
    const cipher = await crypto.subtle.encrypt({ name: 'AES-GCM', iv }, key, clear)
    // The encryption is finished by now: a transaction commits by itself while other promises are
    // awaited.
    await inStore('readwrite', (store) => store.put({ key, iv, cipher } satisfies Sealed, 'sealed'))
  },
}
