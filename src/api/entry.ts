/**
 * The forms that a line of an API table takes. The first type argument is what is sent (`void`
 * for nothing), the second the answer's `data`.
 */
import * as request from '@/common/request'
import type { ApiResponse } from '@/common/request'
import { hasId, type Id } from '@/common/values'
import { stayUntilAnswered } from '@/platform/backKey'

/**
 * What a call does to the records of the server. A repeated "change" leaves the same behind. An "add"
 * adds something at every call, and a "save" does when its body has no `id`: when such a call got no
 * answer, the user is asked before it is repeated. A "note" is one that nobody waits for: a message was
 * read, a print counted, a picture uploaded, the session renewed.
 */
export type Effect = 'read' | 'note' | 'change' | 'save' | 'add'

/** The loading overlay: never, off or on unless the caller says otherwise, or always. */
type Overlay = 'none' | 'off' | 'on' | 'always'

export type Call<Sent, Data> = (data: Sent, loading?: boolean) => Promise<ApiResponse<Data>>

export interface PostEntry<Sent, Data> {
  url: string
  name: string
  effect: Effect
  post: Call<Sent, Data>
}

export interface GetEntry<Sent, Data> {
  url: string
  name: string
  get: Call<Sent, Data>
}

function caller<Sent, Data>(
  overlay: Overlay,
  send: (data: object, loading: boolean) => Promise<ApiResponse<Data>>,
): Call<Sent, Data> {
  return (data, loading = overlay === 'on') =>
    send(data ?? {}, overlay === 'always' || (overlay !== 'none' && loading))
}

function sendPost<Data>(
  effect: Effect,
  url: string,
  data: { id?: Id | null },
  loading: boolean,
): Promise<ApiResponse<Data>> {
  const send = (body: object) => request.post<Data>(url, body, loading)
  if (effect === 'read' || effect === 'note') return send(data)
  const adds = effect === 'add' || (effect === 'save' && !hasId(data.id))
  return stayUntilAnswered(adds ? request.sendOnce(url, data, send) : send(data))
}

export function post<Sent, Data = unknown>(
  effect: Effect,
  url: string,
  name = '',
  overlay: Overlay = 'none',
): PostEntry<Sent, Data> {
  const send = (data: object, loading: boolean) => sendPost<Data>(effect, url, data, loading)
  return { url, name, effect, post: caller(overlay, send) }
}

const getter = <Sent, Data>(url: string, overlay: Overlay) =>
  caller<Sent, Data>(overlay, (data, loading) => request.get(url, data, loading))

export function get<Sent, Data = unknown>(
  url: string,
  name = '',
  overlay: Overlay = 'none',
): GetEntry<Sent, Data> {
  return { url, name, get: getter(url, overlay) }
}

/** Called as `post`, but the server takes it as a GET request. */
export function postAsGet<Sent, Data = unknown>(
  url: string,
  name = '',
  overlay: Overlay = 'none',
): PostEntry<Sent, Data> {
  return { url, name, effect: 'read', post: getter(url, overlay) }
}

/** Gives the address of a download and sends nothing. */
export function urlBuilder<Sent extends object>(url: string, name = '') {
  return { url, name, get: (data?: Sent) => request.getUrl(url, data) }
}

export type Variant = 'url' | 'url_zd' | 'url_xb' | 'url_bh' | 'url_f'

/** An operation with one "post /path" or "get /path" per edition; "" where an edition has none. */
interface RemoteEntry<Sent, Data> extends Partial<Record<Variant, string>> {
  name: string
  effect: Effect
  /** Carries the types only. */
  readonly types?: { sent: Sent; data: Data }
}

export function variants<Sent, Data = unknown>(
  effect: Effect,
  name: string,
  urls: Partial<Record<Variant, string>>,
): RemoteEntry<Sent, Data> {
  return { name, effect, ...urls }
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
    const entry = table[name] as RemoteEntry<unknown, unknown> | undefined
    const operation = entry?.[variant]
    if (!entry || operation === undefined) throw new Error(`No API entry "${key}"`)

    const [method, path, ...rest] = operation.split(' ')
    if (!path || rest.length > 0) return undefined
    if (method === 'get') return request.get(path, data ?? {}, loading)
    return sendPost(entry.effect, path, data ?? {}, loading)
  }
  return { ...table, remote }
}
