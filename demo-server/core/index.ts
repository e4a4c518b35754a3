/** Everything that an area is written with. */
export * from './area.ts'
export * from './collection.ts'
export * from './companies.ts'
export * from './company.ts'
export * from './query.ts'
export * from './refusal.ts'
export * from './values.ts'
