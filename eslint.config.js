import js from '@eslint/js'
import vue from 'eslint-plugin-vue'
import ts from 'typescript-eslint'
import prettier from 'eslint-config-prettier/flat'

const vantStyles = {
  group: ['vant/es/*/style/*', 'vant/lib/index.css'],
  message:
    "It restyles the whole page: import the control's own index.css and vant/es/style/css-variables.css.",
}

/** What iOS 15 or a web view of 2021 lacks, and no build can translate. */
const newMethods =
  'findLastIndex|toReversed|toSorted|toSpliced|with|groupBy|fromAsync|withResolvers|randomUUID|throwIfAborted|' +
  'union|intersection|difference|symmetricDifference|isSubsetOf|isSupersetOf|isDisjointFrom|isWellFormed|toWellFormed'
const tooNew = [
  `MemberExpression[computed=false][property.name=/^(${newMethods})$/]`,
  // An iterator has no methods of a list.
  'MemberExpression[property.name!=next][object.callee.property.name=/^(keys|values|entries)$/][object.arguments.length=0]',
  'CallExpression[callee.name=structuredClone]',
  'Literal[regex.pattern=/\\(\\?<[=!]/]',
  // The style sheets may use them.
  ':matches(Literal, VLiteral)[value=/\\d(dvh|cqi)/]',
].map((selector) => ({
  selector,
  message: 'Older phones lack it. src/phone/older.ts brings some of what is new, and --dvh stands for "dvh".',
}))

/** Forbids what lies above a layer. */
const below = (files, ...above) => ({
  files,
  rules: {
    'no-restricted-imports': [
      'error',
      { patterns: [vantStyles, { group: above, message: 'It lies above this file: see CONTRIBUTING.md.' }] },
    ],
  },
})

export default ts.config(
  { ignores: ['dist/', 'dist-bare/', 'node_modules/'] },
  js.configs.recommended,
  ...ts.configs.recommended,
  ...vue.configs['flat/recommended'],
  prettier,
  {
    languageOptions: { parserOptions: { parser: ts.parser } },
    rules: {
      // The type check knows every global already.
      'no-undef': 'off',
      'vue/multi-word-component-names': 'off',
      // Props carry the names that the service's records use.
      'vue/prop-name-casing': 'off',
      'vue/attribute-hyphenation': ['error', 'never'],
      'vue/v-on-event-hyphenation': ['error', 'never', { autofix: true }],
      'vue/v-bind-style': ['error', 'shorthand', { sameNameShorthand: 'always' }],
      'vue/require-default-prop': 'off',
      'vue/no-v-html': 'error',
      'no-restricted-imports': ['error', { patterns: [vantStyles] }],
      // Widgets keep the names that screens know them by.
      'vue/component-definition-name-casing': 'off',
    },
  },
  {
    files: ['src/**'],
    ignores: ['**/*.test.ts', '**/*.testing.ts'],
    rules: {
      'no-restricted-syntax': ['error', ...tooNew],
      'vue/no-restricted-syntax': ['error', ...tooNew],
    },
  },
  // Screens reach their own files by relative paths: "@/views" would be another feature's.
  below(['src/views/**', 'src/components/**'], '@/views/**'),
  below(['src/helpers/**', 'src/api/**', 'src/phone/**'], '@/views/**', '**/components/**'),
  below(['src/records/**'], '@/**', '../**'),
)
