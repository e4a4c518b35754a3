/**
 * The forms that a line of an API table takes. The first type argument is what is sent (`void`
 * for nothing), the second the answer's `data`.
 */
import * as request from '@/common/request'
import type { ApiResponse } from '@/common/request'

/** The loading overlay: never, off or on unless the caller says otherwise, or always. */
type Overlay = 'none' | 'off' | 'on' | 'always'

export type Call<Sent, Data> = (data: Sent, loading?: boolean) => Promise<ApiResponse<Data>>

export interface PostEntry<Sent, Data> {
  url: string
  name: string
  post: Call<Sent, Data>
}

export interface GetEntry<Sent, Data> {
  url: string
  name: string
  get: Call<Sent, Data>
}

function caller<Sent, Data>(method: 'get' | 'post', url: string, overlay: Overlay) {
  const call: Call<Sent, Data> = (data, loading = overlay === 'on') => {
    const shown = overlay === 'always' || (overlay !== 'none' && loading)
    return request[method]<Data>(url, data ?? undefined, shown)
  }
  return call
}

export function post<Sent, Data = unknown>(url: string, name = '', overlay: Overlay = 'none') {
  return { url, name, post: caller('post', url, overlay) } as PostEntry<Sent, Data>
}

export function get<Sent, Data = unknown>(url: string, name = '', overlay: Overlay = 'none') {
  return { url, name, get: caller('get', url, overlay) } as GetEntry<Sent, Data>
}

/** Called as `post`, but the server takes it as a GET request. */
export function postAsGet<Sent, Data = unknown>(url: string, name = '', overlay: Overlay = 'none') {
  return { url, name, post: caller('get', url, overlay) } as PostEntry<Sent, Data>
}

/** Gives the address of a download and sends nothing. */
export function urlBuilder<Sent extends object>(url: string, name = '') {
  return { url, name, get: (data?: Sent) => request.getUrl(url, data) }
}

export type Variant = 'url' | 'url_zd' | 'url_xb' | 'url_bh' | 'url_f'

/** An operation with one "post /path" or "get /path" per edition; "" where an edition has none. */
interface RemoteEntry<Sent, Data> extends Partial<Record<Variant, string>> {
  name: string
  /** Carries the types only. */
  readonly types?: { sent: Sent; data: Data }
}

export function variants<Sent, Data = unknown>(
  name: string,
  urls: Partial<Record<Variant, string>>,
): RemoteEntry<Sent, Data> {
  return { name, ...urls }
}

type RemoteKey<Table> = {
  [Key in keyof Table & string]: 'types' extends keyof Table[Key] ? Key : never
}[keyof Table & string]

type TypesOf<Entry> = Entry extends RemoteEntry<infer Sent, infer Data> ? [Sent, Data] : never

/** Gives a table its `remote`, which calls a `variants` entry: `remote('list.url_bh', query)`. */
export function withRemote<Table extends Record<string, object>>(table: Table) {
  async function remote<Key extends RemoteKey<Table>>(
    key: Key | `${Key}.${Variant}`,
    data: TypesOf<Table[Key]>[0],
    loading = false,
  ): Promise<ApiResponse<TypesOf<Table[Key]>[1]> | undefined> {
    const [name, variant = 'url'] = key.split('.') as [Key, Variant?]
    const operation = (table[name] as RemoteEntry<unknown, unknown> | undefined)?.[variant]
    if (operation === undefined) throw new Error(`No API entry "${key}"`)

    const [method, path, ...rest] = operation.split(' ')
    if (!path || rest.length > 0) return undefined
    return request[method as 'get' | 'post'](path, (data ?? undefined) as object, loading)
  }
  return { ...table, remote }
}
