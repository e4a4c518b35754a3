export { productNamed } from './itemKey'
export { settleNames, settleTypeAheads } from './pendingWork'
export { default as TypeAheadField } from './TypeAheadField.vue'
export {
  useCandidates,
  useLocalCandidates,
  type CandidateOptions,
  type Candidates,
} from './useCandidates'
