import angular from 'angular-eslint';
import eslint from '@eslint/js';
import tseslint from 'typescript-eslint';

/** The layers from the ground up: each may import from those before it, none from those after it. */
const LAYERS = ['models', 'providers', 'pipes', 'components', 'pages', 'app'];

/** Codes come from their own files; `AppConstants` doesn't have them. */
const textsComeFromTheTable = {
  regex: '/app-constants/([a-z]+-texts|button-names|error-messages|notices|page-titles)$',
  message: 'Take a text that several places share from AppConstants, and write one that is used once where it shows.',
};

const importsPointDown = LAYERS.map((layer, index) => ({
  files: [`src/${layer}/**/*.ts`],
  ignores: ['**/*.spec.ts'],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [
          ...LAYERS.slice(index + 1).map((upper) => ({
            regex: `(^|/)\\.\\./${upper}/`,
            message: `${layer} may not import from ${upper}: imports point from app down to models.`,
          })),
          ...(layer === 'models' ? [] : [textsComeFromTheTable]),
          ...(layer === 'pages'
            ? [
                {
                  regex: '^(\\./|\\.\\./(?!\\.\\.)).*-page$',
                  message: 'Pages open each other by registered name, never by import.',
                },
              ]
            : []),
        ],
      },
    ],
  },
}));

/** The rooms of `src/providers`, likewise. */
const ROOMS = [
  'formats',
  'store',
  'device',
  'server',
  'screen',
  'files',
  'documents',
  'rights',
  'synchronisation',
  'pictures',
  'value-lists',
  'ships',
  'checks',
  'inspections',
  'overview',
  'locations',
  'session',
  'people',
  'reports',
  'maintenance',
];

const roomsAreInOrder = ROOMS.map((room, index) => ({
  files: [`src/providers/${room}/**/*.ts`],
  ignores: ['**/*.spec.ts', '**/test-*.ts'],
  rules: {
    'no-restricted-imports': [
      'error',
      {
        patterns: [
          { regex: `(^|/)\\.\\./(${LAYERS.slice(2).join('|')})/`, message: 'Imports point from app down to models.' },
          textsComeFromTheTable,
          ...ROOMS.slice(index + 1).map((later) => ({
            regex: `^\\.\\./${later}/`,
            message: `${room} may not import from ${later}: see the order of the rooms in eslint.config.js.`,
          })),
        ],
      },
    ],
  },
}));

/** What a browser fetches before the login screen shows. */
const FIRST_LOAD = ['app', 'providers', 'pages/session', 'components/information'];

const firstLoadStaysSmall = {
  files: FIRST_LOAD.map((folder) => `src/${folder}/**/*.ts`),
  ignores: ['**/*.spec.ts'],
  rules: {
    '@typescript-eslint/no-restricted-imports': [
      'error',
      {
        name: '@ionic/angular',
        allowTypeImports: true,
        message:
          "That brings every component along that any page uses. Take IonButton from '@ionic/angular/ion-button', and so on.",
      },
    ],
  },
};

export default tseslint.config(
  { ignores: ['android/', 'ios/', 'dist/', '.angular/', 'data/', 'test-results/', 'playwright-report/'] },
  {
    files: ['**/*.ts'],
    extends: [
      eslint.configs.recommended,
      ...tseslint.configs.strict,
      ...tseslint.configs.stylistic,
      ...angular.configs.tsRecommended,
    ],
    processor: angular.processInlineTemplates,
    languageOptions: {
      parserOptions: {
        project: ['tsconfig.app.json', 'tsconfig.worker.json', 'tsconfig.spec.json', 'tsconfig.node.json'],
      },
    },
    rules: {
      '@typescript-eslint/no-floating-promises': 'error',
      '@typescript-eslint/no-misused-promises': 'error',
      '@typescript-eslint/no-extraneous-class': 'off',
      '@typescript-eslint/no-non-null-assertion': 'error',
      '@typescript-eslint/switch-exhaustiveness-check': ['error', { considerDefaultExhaustiveForUnions: true }],
      // Leaves a field out: `const { _revisions, ...document } = revision`.
      '@typescript-eslint/no-unused-vars': ['error', { ignoreRestSiblings: true }],
      // The way to write a test fixture that needs no other.
      'no-empty-pattern': ['error', { allowObjectPatternsAsParameters: true }],
      // A code may stand under two names: `ACTIVE = PENDING`.
      '@typescript-eslint/prefer-literal-enum-member': 'off',
      // Names such as DashboardPage and DbHelperProvider are the system's own vocabulary.
      '@angular-eslint/component-class-suffix': 'off',
      '@angular-eslint/directive-class-suffix': 'off',
      '@angular-eslint/component-selector': 'off',
    },
  },
  {
    files: ['**/*.html'],
    extends: [...angular.configs.templateRecommended, ...angular.configs.templateAccessibility],
  },
  ...importsPointDown,
  ...roomsAreInOrder,
  firstLoadStaysSmall,
);
