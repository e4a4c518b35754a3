import { promptText } from './dialogs'
import { logError } from './log'
import { isPhone } from './runtime'

interface Address {
  province: string
  city: string
  district: string
  street: string
  streetNum: string
}

/** A position in GCJ-02, the system of Chinese maps. Only a phone can name the address. */
interface Place {
  longitude: number
  latitude: number
  address?: Address
}

const precision = { enableHighAccuracy: true, timeout: 15_000 }

/** Gives the satellites' coordinates (WGS-84), which Chinese maps shift. */
async function currentPosition(): Promise<{ coords: { longitude: number; latitude: number } }> {
  if (isPhone) {
    const { Geolocation } = await import('@capacitor/geolocation')
    return Geolocation.getCurrentPosition({ ...precision, enableLocationFallback: true })
  }
  return new Promise<GeolocationPosition>((resolve, reject) =>
    navigator.geolocation.getCurrentPosition(resolve, reject, precision),
  )
}

async function addressAt(longitude: number, latitude: number): Promise<Address | undefined> {
  try {
    const { NativeGeocoder } = await import('@capgo/nativegeocoder')
    const query = { longitude, latitude, useLocale: true, defaultLocale: 'zh_CN' }
    const [found] = (await NativeGeocoder.reverseGeocode(query)).addresses
    return (
      found && {
        province: found.administrativeArea ?? '',
        city: found.locality ?? '',
        district: found.subLocality ?? '',
        street: found.thoroughfare ?? '',
        streetNum: found.subThoroughfare ?? '',
      }
    )
  } catch (error) {
    logError('Could not name the address', error)
    return undefined
  }
}

/** Where the device is; nothing when it cannot or may not tell. */
export async function getLocation(): Promise<Place | undefined> {
  try {
    const [{ coords }, { default: gcoord }] = await Promise.all([
      currentPosition(),
      import('gcoord'),
    ])
    const satellite: [number, number] = [coords.longitude, coords.latitude]
    const [longitude, latitude] = gcoord.transform(satellite, gcoord.WGS84, gcoord.GCJ02)
    return { longitude, latitude, address: isPhone ? await addressAt(...satellite) : undefined }
  } catch (error) {
    // That a browser has no position, or keeps it to itself, is no fault.
    if (isPhone || error instanceof Error) logError('Could not get the position', error)
    return undefined
  }
}

/** "东经120.50457°，北纬30.09751°", to about a metre. */
function coordinatesText({ longitude, latitude }: Place) {
  const degrees = (angle: number) => `${Math.abs(angle).toFixed(5)}°`
  const [across, up] = [longitude < 0 ? '西经' : '东经', latitude < 0 ? '南纬' : '北纬']
  return `${across}${degrees(longitude)}，${up}${degrees(latitude)}`
}

/**
 * Where the device is, as one line: "" when it cannot tell, nothing when the user gives up. A phone
 * gives the address only. A browser knows no addresses, so it gives the coordinates, and without
 * those has the place typed.
 */
export async function describeLocation(): Promise<string | undefined> {
  const place = await getLocation()
  if (isPhone) {
    const { province, city, district, street, streetNum } = place?.address ?? {}
    return [province, city, district, street, streetNum].join('')
  }
  if (place) return coordinatesText(place)
  const typed = await promptText({ title: '输入位置', content: '浏览器无法定位，请输入当前地址' })
  return typed?.trim()
}
