import { availableParallelism } from 'node:os'
import { fileURLToPath } from 'node:url'
import vue from '@vitejs/plugin-vue'
import { defineConfig } from 'vitest/config'
import { drawingsInPage } from './build/drawings-in-page.ts'
import { olderWebViews } from './build/older-web-views.ts'
import { splitTexts } from './build/split-texts.ts'
import { usedIconsOnly } from './build/used-icons.ts'
import packageFile from './package.json' with { type: 'json' }
import { localService } from './service/plugin.ts'

export default defineConfig({
  // Phones load the built app from their own storage, so every address in it is relative.
  base: './',
  plugins: [vue(), drawingsInPage(), splitTexts(), localService(), usedIconsOnly()],
  resolve: { alias: { '@': fileURLToPath(new URL('./src', import.meta.url)) } },
  define: {
    __PACKAGE_VERSION__: JSON.stringify(packageFile.version),
    __VUE_OPTIONS_API__: 'true',
    __VUE_I18N_FULL_INSTALL__: 'false',
    __VUE_I18N_LEGACY_API__: 'false',
    __INTLIFY_DROP_MESSAGE_COMPILER__: 'true',
    __INTLIFY_PROD_DEVTOOLS__: 'false',
  },
  css: {
    postcss: {
      plugins: [
        {
          postcssPlugin: 'quick-lists',
          // With this rule of the style framework, each row that comes or goes restyles those after it.
          Rule: (rule) => void (rule.selector === 'legend + *' && rule.remove()),
        },
        olderWebViews,
      ],
    },
    preprocessorOptions: {
      // The style framework's sources still use the older ways of Sass.
      scss: {
        quietDeps: true,
        silenceDeprecations: ['import', 'global-builtin', 'color-functions', 'if-function'],
      },
    },
  },
  json: { stringify: true },
  build: {
    // The oldest phones that the shells accept, and the web view that many of them keep.
    target: ['ios15', 'chrome92'],
    assetsInlineLimit: 0,
    // One script until the first screen, and one for what several others share: on a slow phone every further
    // file costs more than its bytes.
    rolldownOptions: {
      output: {
        codeSplitting: {
          groups: [
            { name: 'start', tags: ['$initial'] },
            // What class fields need on older phones; among what is shared it would bring all of that to the start.
            { name: 'class-fields', test: /oxc-project.runtime/ },
            { name: 'shared', minShareCount: 3 },
          ],
        },
      },
      checks: { ineffectiveDynamicImport: false },
    },
  },
  test: {
    environment: 'happy-dom',
    // A thread serves many files: most of a run was setting up one for each.
    pool: 'vmThreads',
    // A single thread would run them all in one context, where each meets what the others have left.
    maxWorkers: Math.max(2, availableParallelism() - 1),
    // A busy machine is no fault of the app's.
    testTimeout: 30_000,
    include: ['src/**/*.test.ts', 'service/**/*.test.ts'],
    setupFiles: ['tests/all-texts.ts'],
    restoreMocks: true,
    silent: 'passed-only',
  },
})
