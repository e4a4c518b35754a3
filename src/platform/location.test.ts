/*
 * Checks what `describeLocation` gives on a phone when the address is found, when the geocoder
 * knows none, and when there is no position. Dialogs, log, runtime and both plugins are mocked.
 */
import { expect, it, vi } from 'vitest'
import { promptText } from './dialogs'
import { describeLocation } from './location'

/**
 * Vitest lifts `vi.mock` above the imports, so the functions its factories use must be hoisted
 * too.
 */
const { getCurrentPosition, reverseGeocode } = vi.hoisted(() => ({
  getCurrentPosition: vi.fn(),
  reverseGeocode: vi.fn(),
}))

vi.mock('./dialogs')
vi.mock('./log')
vi.mock('./runtime', () => ({ isPhone: true, platformName: 'android' }))
vi.mock('@capacitor/geolocation', () => ({ Geolocation: { getCurrentPosition } }))
vi.mock('@capgo/nativegeocoder', () => ({ NativeGeocoder: { reverseGeocode } }))

it('a phone gives its address or nothing: never coordinates, never a typed place', async () => {
  const found = {
    administrativeArea: '浙江省',
    locality: '绍兴市',
    subLocality: '柯桥区',
    thoroughfare: '群贤路',
    subThoroughfare: '8号',
  }
  // Stays in force for both geocoder cases, while each geocoder answer below serves one call.
  getCurrentPosition.mockResolvedValue({ coords: { longitude: 120.5, latitude: 30.1 } })
  reverseGeocode.mockResolvedValueOnce({ addresses: [found] })
  expect(await describeLocation()).toBe('浙江省绍兴市柯桥区群贤路8号')

  // The first element of an empty list is undefined, so all five parts default to nothing and join
  // to "".
  reverseGeocode.mockResolvedValueOnce({ addresses: [] })
  expect(await describeLocation()).toBe('')

  getCurrentPosition.mockRejectedValue(new Error('Location is off'))
  expect(await describeLocation()).toBe('')
  expect(promptText).not.toHaveBeenCalled()
})
