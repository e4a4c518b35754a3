/*
 * Runs the record form against fake writes and checks when a save may reach the server: once per
 * double tap, not before the record has loaded, and without touching the form when the answer is
 * no success.
 */
import { describe, expect, it, vi } from 'vitest'
import { wait } from './async'
import { RequestError } from './request/types'
import { ok } from './testing'
import { useStoredRecord, type StoredRecordOptions } from './useStoredRecord'

vi.mock('@/platform/dialogs')

interface Shop {
  id?: string
  name: string
}

/**
 * The options come last, so a test can replace a default. The returned add and update are still
 * the default spies, even where a replacement is in use.
 */
function open(options: Partial<StoredRecordOptions<Shop>> = {}) {
  const calls = {
    add: vi.fn(async () => ok('9')),
    update: vi.fn(async () => ok()),
    onSaved: vi.fn(),
  }
  const load = async () => ({ name: '总店' })
  return {
    ...calls,
    ...useStoredRecord<Shop>({ blank: () => ({ name: '' }), load, ...calls, ...options }),
  }
}

describe('a stored record', () => {
  it('is added once on a double tap, and updated from then on', async () => {
    const { form, add, update } = open()
    // Both saves start before either is answered, so the guard has to stop the second.
    await Promise.all([form.save(), form.save()])
    await form.save()
    expect(add).toHaveBeenCalledOnce()
    // The id is the '9' that add answered, merged into the record by the first save.
    expect(update).toHaveBeenCalledExactlyOnceWith({ id: '9', name: '' })
  })

  it('is not saved until it has loaded', async () => {
    const load = vi.fn(async () => ({ name: '总店' }))
    load.mockRejectedValueOnce(new RequestError('unanswered'))
    const { form, add, update } = open({ id: '3', load })
    expect(await form.save()).toBe(false)
    // Lets the rejected first load settle, which turns the status from loading to failed.
    await wait(0)
    expect([form.status, await form.save()]).toEqual(['failed', false])

    await form.reload()
    await form.save()
    // The loaded shop has no id of its own; '3' is filled in from the options, or this save would
    // add a second shop.
    expect(update).toHaveBeenCalledExactlyOnceWith({ id: '3', name: '总店' })
    expect(add).not.toHaveBeenCalled()
  })

  it('stays as it was when the answer is no success', async () => {
    const { form, record, onSaved } = open({ add: async () => ({ data: 'Bad Gateway' }) })
    expect(await form.save({ name: '分店' })).toBe(false)
    expect(record.value).toEqual({ name: '' })
    expect(onSaved).not.toHaveBeenCalled()
  })
})
