export { user } from './user'
