// Jest accepts these two options only for the whole run, not for a single project.
const { passWithNoTests, watchPlugins, ...webPreset } = require('jest-expo/web/jest-preset');
const { passWithNoTests: _, watchPlugins: __, ...androidPreset } = require('jest-expo/android/jest-preset');

// Babel has to compile these packages, because they aren't plain CommonJS.
const compiledPackages = [
  '(jest-)?react-native',
  '@react-native',
  '@react-navigation',
  'standard-navigation',
  'expo',
  '@expo',
  '@gorhom',
  'react-redux',
  'redux',
  '@shopify/flash-list',
  '@twilio',
  '@zoom',
  'd3-',
];
const transformIgnorePatterns = [`/node_modules/(?!(${compiledPackages.join('|')}))`];

// The package `d3-shape` uses .mjs files, which the presets don't compile.
const addModuleFiles = (transform) => ({ ...transform, '\\.mjs$': transform['\\.[jt]sx?$'] });

const assetMocks = { '\\.svg$': '<rootDir>/test/svg.tsx', '\\.css$': '<rootDir>/test/styleSheet.js' };
// As in the app, the socket client uses the global `WebSocket` instead of the one for Node.
const socketFiles = { '^(.+/(?:websocket|polling-xhr|globals))\\.node\\.js$': '$1.js' };
const pathAliases = { '^@/(.*)$': '<rootDir>/src/$1', '^@test/(.*)$': '<rootDir>/test/$1' };

const createWebProject = ({ displayName, timeZone, testMatch }) => ({
  ...webPreset,
  displayName,
  testMatch,
  testEnvironment: './test/environment.js',
  testEnvironmentOptions: { timeZone },
  setupFilesAfterEnv: [
    '@testing-library/jest-dom',
    './test/testTimeouts.js',
    './test/phoneBehaviour.js',
    './test/expectedWarnings.js',
    './test/failOnUnknownRequests.js',
    './test/flags.ts',
  ],
  setupFiles: [...(webPreset.setupFiles ?? []), './test/setup.js'],
  moduleNameMapper: {
    // The first matching pattern counts. These have to precede the preset, which maps react-native to the native
    // package.
    '^react-native$': 'react-native-web',
    '^@react-native/assets-registry/registry$': 'react-native-web/dist/modules/AssetRegistry',
    ...assetMocks,
    ...socketFiles,
    ...webPreset.moduleNameMapper,
    ...pathAliases,
  },
  transform: addModuleFiles(webPreset.transform),
  transformIgnorePatterns,
});

// Tests the `.native` files with React Native's code for Android. Native modules are replaced by mocks.
const androidProject = {
  ...androidPreset,
  displayName: 'Android',
  testMatch: ['<rootDir>/test/phone/*.phone.{ts,tsx}'],
  testEnvironment: './test/phone/environment.js',
  resolver: 'react-native-reanimated/jest/resolver',
  setupFiles: [...androidPreset.setupFiles, 'react-native-gesture-handler/jestSetup', './test/phone/setup.js'],
  setupFilesAfterEnv: ['./test/expectedWarnings.js', './test/failOnUnknownRequests.js'],
  moduleNameMapper: { ...assetMocks, ...socketFiles, ...androidPreset.moduleNameMapper, ...pathAliases },
  transform: addModuleFiles(androidPreset.transform),
  transformIgnorePatterns,
};

module.exports = {
  passWithNoTests,
  watchPlugins,
  // In milliseconds. Tests can be slow on a busy machine, and only a failing test waits this long.
  testTimeout: 120_000,
  // Jest restarts a worker above this limit. Workers keep data of each test file, and together they would fill the
  // memory.
  workerIdleMemoryLimit: '1500MB',
  // In milliseconds. Freeing the memory takes a while. With a shorter timeout, Jest would report a leak.
  workerGracefulExitTimeout: 10_000,
  projects: [
    createWebProject({
      displayName: 'Manila',
      timeZone: 'Asia/Manila',
      testMatch: ['<rootDir>/{src,test}/**/*.test.{ts,tsx}'],
    }),
    // Dates must not depend on the time zone of the phone, so their tests also run in another one.
    createWebProject({
      displayName: 'New York',
      timeZone: 'America/New_York',
      testMatch: ['<rootDir>/src/core/dates/**/*.test.{ts,tsx}', '<rootDir>/src/**/*.zones.test.{ts,tsx}'],
    }),
    androidProject,
  ],
};
