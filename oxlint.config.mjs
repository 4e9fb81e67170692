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

const layerRules = layers.slice(0, -1).map((folders, index) => ({
  files: folders.map((folder) => `src/${folder}/**`),
  excludeFiles: ['**/*.test.ts', '**/*.bench.ts'],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [
          {
            group: layers.slice(index + 1).flatMap((above) => above.map((folder) => `**/${folder}/**`)),
            allowTypeImports: true,
            message:
              'A layer imports only types from the layers above it; reach what lies above through registries.ts.',
          },
        ],
      },
    ],
  },
}));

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
