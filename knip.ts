import { globSync, readFileSync } from 'node:fs';
import type { KnipConfig } from 'knip';

/** Files that no import names. "!" marks files that are part of the app, not only of its tests and tools. */
const filesLoadedByName = [
  'src/**/*.native.{ts,tsx}!',
  'src/{shell,modules/modals}/routeNames.ts!',
  'src/platform/views/listSizes.ts!',
];

/** Returns whether all exports of a file are marked as `@unused` or `@vocabulary`. Nothing imports such a file. */
function isUnusedOnPurpose(file: string) {
  const code = readFileSync(file, 'utf8');
  const markedExports = code.match(/@(unused|vocabulary)(\n)? \*\/\n(\/\/.*\n)*export /g);
  const allExports = code.match(/^export (?!type )/gm);
  return !!markedExports && markedExports.length === allExports?.length;
}

/** Finds code that neither the app nor its tests and tools use. */
const defaultConfig: KnipConfig = {
  entry: [
    ...filesLoadedByName,
    'src/**/routes.samples.ts',
    'sandbox/features/calls/doctorPage/page.js',
    'test/phone/*.phone.{ts,tsx}',
    'test/phone/mocks/*',
    'test/resilience/{environment.js,mocks.tsx}',
    'e2e/journeys/*',
    'bench/{measures,pages}/*',
    'plugins/withoutZoom.js',
    'scripts/{dev,open}.ts',
    '.ci/*.ts',
  ],
  tags: ['-vocabulary'],
  ignoreUnresolved: ['./socket.js', './test/resilience/environment.js'],
  ignoreDependencies: ['@expo/vector-icons', 'babel-jest', 'expo-modules-core', 'jest-watch-typeahead'],
};

/** For `knip --production`: finds code that the app itself doesn't use, even if tests or tools do. */
const createProductionConfig = (): KnipConfig => ({
  entry: [
    ...filesLoadedByName,
    'src/core/settings.ts!',
    ...globSync('src/**/*.{ts,tsx}')
      .filter(isUnusedOnPurpose)
      .map((file) => `${file}!`),
  ],
  project: ['src/**/*.{ts,tsx}!', '!src/**/*.test.*!', '!src/**/routes.samples.ts!'],
  exclude: ['dependencies'],
  ignoreExportsUsedInFile: true,
  tags: ['-vocabulary', '-unused'],
});

export default ({ production }: { production?: boolean }) => (production ? createProductionConfig() : defaultConfig);
