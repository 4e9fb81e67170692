/** The layers of `src`, lowest first: at run time a layer imports only from itself and from those before it. */
const layers = [
  ['platform'],
  ['core'],
  ['backend'],
  ['ui'],
  ['items'],
  ['cards'],
  [
    'signin',
    'itemdetails',
    'club',
    'market',
    'squads',
    'tactics',
    'challenges',
    'objectives',
    'evolutions',
    'store',
    'hub',
    'playerhealth',
  ],
  ['app'],
];

/** How many folders deep a layer may go. */
const depths = [0, 1, 2, 3, 4, 5, 6];

/** An import leaves its layer with one step up for each folder that the file lies in, so each depth has its own rule. */
const layerRules = layers.slice(0, -1).flatMap((folders, index) => {
  const above = layers.slice(index + 1).flat();
  return depths.map((depth) => ({
    files: folders.map((folder) => `src/${folder}/${'*/'.repeat(depth)}*.ts`),
    excludeFiles: ['**/*.test.ts', '**/*.bench.ts'],
    rules: { 'no-restricted-imports': ['error', { patterns: [forbid(depth + 1, above)] }] },
  }));
});

function forbid(steps, folders) {
  return {
    regex: `^(\\.\\./){${steps}}(${folders.join('|')})/`,
    allowTypeImports: true,
    message: 'A layer imports only types from the layers above it; reach what lies above through registries.ts.',
  };
}

export default {
  plugins: ['typescript', 'unicorn', 'oxc', 'import'],
  categories: { correctness: 'error' },
  ignorePatterns: ['dist', 'public'],
  rules: {
    'import/no-cycle': ['error', { ignoreTypes: true }],
    'typescript/consistent-type-imports': 'error',
    'typescript/no-import-type-side-effects': 'error',
    'typescript/no-explicit-any': 'error',
    eqeqeq: 'error',
    'no-var': 'error',
    'prefer-const': 'error',
  },
  overrides: layerRules,
};
