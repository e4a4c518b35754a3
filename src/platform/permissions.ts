/** Android runtime permissions, by their system names. Pages use common/permissions. */
import { host } from './host'

export const androidPermissions = {
  check: async (permission: string) => (await host.check({ permission })).result,
  request: (permissions: string[]) => host.request({ permissions }),
  openSettings: () => host.openAppSettings(),
}
