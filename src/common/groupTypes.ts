/**
 * What the company's own groups (`$api.customGroup`) sort, by the `type` under which the server keeps them.
 * Some pages send it as text, others as a number.
 */
export const groupTypes = {
  color: 1,
  spec: 2,
  customer: 3,
  supplier: 4,
  packSize: 8,
  /** 胚类, of contract processing. */
  rawType: 9,
  customerSource: 13,
  craft: 14,
  price: 15,
  /** Kept among the price groups. */
  address: 15,
  ratingStandard: 16,
  loss: 19,
  overflow: 22,
}
