import js from '@eslint/js';
import type { Linter } from 'eslint';
import prettier from 'eslint-config-prettier';
import vue from 'eslint-plugin-vue';
import globals from 'globals';
import { defineConfig } from 'eslint/config';
import ts from 'typescript-eslint';

/** Who may import whom: shell and renderer meet only in the bridge, and nothing imports the stand-ins. */
const keepApart = (files: string, ...folders: string[]): Linter.Config => ({
  files: [`${files}/**/*.{ts,vue}`],
  rules: {
    'no-restricted-imports': [
      'error',
      { patterns: [{ group: folders.flatMap((folder) => [`@/${folder}/*`, `**/../${folder}/*`]) }] },
    ],
  },
});

export default defineConfig(
  { ignores: ['node_modules', 'build', 'data', 'test-results', 'assets'] },
  js.configs.recommended,
  ts.configs.recommended,
  vue.configs['flat/recommended'],
  { files: ['**/*.vue'], languageOptions: { parserOptions: { parser: ts.parser } } },
  { languageOptions: { globals: { ...globals.node, ...globals.browser } } },
  {
    rules: {
      '@typescript-eslint/no-unused-vars': ['error', { argsIgnorePattern: '^_', varsIgnorePattern: '^_' }],
      'no-undef': 'off', // the type checker knows better
      'no-empty-pattern': ['error', { allowObjectPatternsAsParameters: true }], // Playwright reads a fixture's needs from it
      'vue/multi-word-component-names': 'off',
      'vue/require-default-prop': 'off',
    },
  },
  keepApart('shell', 'renderer', 'stand-ins'),
  keepApart('renderer', 'shell', 'stand-ins'),
  keepApart('bridge', 'shell', 'renderer', 'stand-ins'),
  keepApart('stand-ins', 'shell', 'renderer', 'bridge'),
  prettier,
);
