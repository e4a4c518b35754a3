export { default as CoefficientConversion } from './CoefficientConversion.vue'
export { default as EmptyPoor } from './EmptyPoor.vue'
export {
  adjustQuantity,
  convertQuantity,
  newUnitOf,
  type Adjustment,
  type Conversion,
  type RatioConversion,
} from './rules'
export { default as UnitConversion } from './UnitConversion.vue'
