export { storage } from './plain'
export { protectedStorage } from './protected'
