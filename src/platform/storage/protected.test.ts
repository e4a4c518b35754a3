/*
 * Checks that values set after a failed load are not written, and that a later load which succeeds
 * makes writing possible again.
 */
import { expect, it, vi } from 'vitest'
import { protectedStorage } from './protected'

/**
 * Hoisted because `vi.mock` runs before the imports and its factory needs this object.
 */
const vault = vi.hoisted(() => ({ read: vi.fn(), write: vi.fn() }))
vi.mock('../log')
vi.mock('./browserVault', () => ({ browserVault: vault }))

it('keeps what could not be read at one launch for the next', async () => {
  vault.read.mockRejectedValueOnce(new Error('locked'))
  await protectedStorage.load()
  protectedStorage.set('ID', 1)
  await protectedStorage.saved()
  expect(vault.write).not.toHaveBeenCalled()

  vault.read.mockResolvedValueOnce('{"loginAcc":[7]}')
  await protectedStorage.load()
  protectedStorage.set('ID', 2)
  await protectedStorage.saved()
  // The 1 set after the failed load is gone, as loading replaces the values in memory.
  expect(vault.write).toHaveBeenCalledWith('{"loginAcc":[7],"ID":2}')
})
