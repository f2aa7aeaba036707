import { globSync, readFileSync } from 'node:fs';
import type { KnipConfig } from 'knip';

const loadedByName = [
  'src/**/*.native.{ts,tsx}!',
  'src/{shell,modules/modals}/routeNames.ts!',
  'src/platform/views/listSizes.ts!',
];

/** Nobody imports a file that holds nothing but `@unused` code. */
function isUnusedOnPurpose(file: string) {
  const code = readFileSync(file, 'utf8');
  const marked = code.match(/@(unused|vocabulary)(\n)? \*\/\n(\/\/.*\n)*export /g);
  return !!marked && marked.length === code.match(/^export (?!type )/gm)?.length;
}

const everything: KnipConfig = {
  entry: [
    ...loadedByName,
    'src/**/routes.samples.ts',
    'sandbox/features/calls/doctorPage/page.js',
    'test/phone/*.phone.{ts,tsx}',
    'test/phone/standIns/*',
    'test/resilience/{environment.js,standIns.tsx}',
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

/** Tests and tools are no users of the app's code. */
const app = (): KnipConfig => ({
  entry: [
    ...loadedByName,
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

export default ({ production }: { production?: boolean }) => (production ? app() : everything);
