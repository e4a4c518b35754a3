/**
 * Tables that say what to request from Android and what to tell the user about it. A purpose names
 * its roles and texts, and a role names its system permissions. A check looks at a role's first
 * permission only, while a request takes the whole list, so the order within a role matters.
 */
export const ROLES = {
  camera: ['android.permission.CAMERA'],
  location: ['android.permission.ACCESS_FINE_LOCATION'],
  calendar: ['android.permission.READ_CALENDAR', 'android.permission.WRITE_CALENDAR'],
  storage: ['android.permission.WRITE_EXTERNAL_STORAGE'],
  record: ['android.permission.RECORD_AUDIO'],
  contact: ['android.permission.READ_CONTACTS', 'android.permission.WRITE_CONTACTS'],
  sms: [
    'android.permission.READ_SMS',
    'android.permission.SEND_SMS',
    'android.permission.RECEIVE_SMS',
  ],
  state: ['android.permission.READ_PHONE_STATE'],
  phone: ['android.permission.CALL_PHONE'],
  log: ['android.permission.READ_CALL_LOG'],
  badge: ['com.huawei.android.launcher.permission.CHANGE_BADGE'],
} as const

export type Role = keyof typeof ROLES

/**
 * The explanation comes before the request, and only if a role is not yet held. The refusal
 * follows when a role was denied for good, and confirming it leads to the settings.
 */
export interface PermissionRequest {
  /** Requested in this order. */
  roles: Role[]
  explanation: string
  refusal: string
  /** The explanation has "取消" and "确定" in place of "知道了". */
  declinable?: boolean
}

const refusal = '您已拒绝权限，请在应用设置中手动打开后再试。'

const forPicture = (explanation: string): PermissionRequest => ({
  roles: ['storage', 'camera'],
  explanation,
  refusal,
})

/**
 * Has a name of its own so that `productPicture` can take it over and add `declinable`.
 */
const picture = forPicture('为了方便您设置图片，需要申请存储和手机拍照权限。')

/**
 * `satisfies` checks the entries but keeps their names, so that `Purpose` is a union of them and
 * not just any string.
 */
export const PURPOSES = {
  scan: {
    roles: ['camera'],
    explanation: '为了确保扫码功能正常使用，需要申请手机相机权限。',
    refusal: '您已拒绝相机权限，请在应用设置中手动打开后再试。',
  },
  picture,
  productPicture: { ...picture, declinable: true },
  customerHead: forPicture('为了方便您设置客户头像需要，申请存储和手机拍照权限。'),
  /** Also for an employee's picture. */
  companyPicture: forPicture('为了方便您设置公司图片，需要申请存储和手机拍照权限。'),
  print: {
    roles: ['location'],
    explanation: '为了确保打印功能正常使用，需要申请蓝牙和定位权限。',
    refusal: '您已拒绝定位权限，请在应用设置中手动打开后再试。',
  },
  position: {
    roles: ['location'],
    explanation: '为了方便您设置当前位置，需要申请位置权限。',
    refusal,
  },
  call: {
    roles: ['phone'],
    explanation: '为了方便您联系员工，需要申请手机拨打电话权限。',
    refusal,
  },
  savePicture: {
    roles: ['storage'],
    explanation: '为了方便您保存，需要申请媒体和文件权限。',
    refusal,
  },
} satisfies Record<string, PermissionRequest>

export type Purpose = keyof typeof PURPOSES
