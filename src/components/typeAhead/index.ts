export { settleTypeAheads } from './settle'
export { default as TypeAheadField } from './TypeAheadField.vue'
export { useCandidates, useLocalCandidates, type Candidates } from './useCandidates'
