/** The layers of src/, top first. A file imports from its own layer and from those below it. */
const layers = [
  'features',
  'documents',
  'lists',
  'components',
  '(common|store|local|api)',
  'platform',
]

// slice(1) drops features from the list but restarts the index at 0, so slice(0, index + 1) holds
// exactly the layers above the current one: for lists the index is 1, which forbids features and
// documents. The top layer therefore gets no such rule, and common, store, local and api count as
// one layer. In features-stand-alone, $1 is the folder that from captured, so a feature may import
// itself but no sibling.
module.exports = {
  forbidden: [
    { name: 'no-cycles', severity: 'error', from: {}, to: { circular: true } },
    ...layers.slice(1).map((layer, index) => ({
      name: 'imports-go-down',
      severity: 'error',
      from: { path: `^src/${layer}/` },
      to: { path: `^src/(${layers.slice(0, index + 1).join('|')})/` },
    })),
    {
      name: 'features-stand-alone',
      severity: 'error',
      from: { path: '^src/features/([^/]+)/' },
      to: { path: '^src/features/', pathNot: '^src/features/$1/' },
    },
    {
      name: 'only-platform-knows-the-phone',
      severity: 'error',
      from: { path: '^src/', pathNot: '^src/platform/' },
      to: { path: 'node_modules/[^/]*/?[^/]*capacitor' },
    },
    {
      name: 'demo-server-shares-only-types',
      severity: 'error',
      from: { path: '^demo-server/' },
      to: { path: '^src/', dependencyTypesNot: ['type-only'] },
    },
  ],
  options: {
    doNotFollow: { path: 'node_modules' },
    tsConfig: { fileName: 'tsconfig.json' },
    tsPreCompilationDeps: true,
    skipAnalysisNotInRules: true,
    enhancedResolveOptions: {
      exportsFields: ['exports'],
      conditionNames: ['import', 'browser', 'default'],
      extensions: ['.ts', '.vue', '.js', '.mjs'],
    },
  },
}
