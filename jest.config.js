// The two left out belong to the whole run, not to a project.
const { passWithNoTests, watchPlugins, ...preset } = require('jest-expo/web/jest-preset');
const { passWithNoTests: _, watchPlugins: __, ...android } = require('jest-expo/android/jest-preset');

// Packages in node_modules that are not plain CommonJS and so go through Babel.
const compiled = [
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
const transformIgnorePatterns = [`/node_modules/(?!(${compiled.join('|')}))`];

// The chart's curves come as .mjs files, which the presets leave alone.
const withModules = ({ transform }) => ({ ...transform, '\\.mjs$': transform['\\.[jt]sx?$'] });

const files = { '\\.svg$': '<rootDir>/test/svg.tsx', '\\.css$': '<rootDir>/test/styleSheet.js' };
// The socket's client as the bundler takes it: over the device's own WebSocket, not over Node's.
const socket = { '^(.+/(?:websocket|polling-xhr|globals))\\.node\\.js$': '$1.js' };
const folders = { '^@/(.*)$': '<rootDir>/src/$1', '^@test/(.*)$': '<rootDir>/test/$1' };

const project = (displayName, timeZone, testMatch) => ({
  ...preset,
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
  setupFiles: [...(preset.setupFiles ?? []), './test/setup.js'],
  moduleNameMapper: {
    // First match wins, and the preset's first pattern sends react-native to the native package.
    '^react-native$': 'react-native-web',
    '^@react-native/assets-registry/registry$': 'react-native-web/dist/modules/AssetRegistry',
    ...files,
    ...socket,
    ...preset.moduleNameMapper,
    ...folders,
  },
  transform: withModules(preset),
  transformIgnorePatterns,
});

// The phone's own files and React Native's Android code, over stand-ins for what is native.
const phone = {
  ...android,
  displayName: 'Android',
  testMatch: ['<rootDir>/test/phone/*.phone.{ts,tsx}'],
  testEnvironment: './test/phone/environment.js',
  resolver: 'react-native-reanimated/jest/resolver',
  setupFiles: [...android.setupFiles, 'react-native-gesture-handler/jestSetup', './test/phone/setup.js'],
  setupFilesAfterEnv: ['./test/expectedWarnings.js', './test/failOnUnknownRequests.js'],
  moduleNameMapper: { ...files, ...socket, ...android.moduleNameMapper, ...folders },
  transform: withModules(android),
  transformIgnorePatterns,
};

module.exports = {
  passWithNoTests,
  watchPlugins,
  // Only a test that fails waits this long; a busy machine takes its time.
  testTimeout: 120_000,
  // A worker keeps much of every file that it has run, and seven of them would fill the machine.
  workerIdleMemoryLimit: '1500MB',
  // To give all that back takes a while, which would pass for a leak.
  workerGracefulExitTimeout: 10_000,
  projects: [
    project('Manila', 'Asia/Manila', ['<rootDir>/{src,test}/**/*.test.{ts,tsx}']),
    // What deals with dates must not depend on where the phone is.
    project('New York', 'America/New_York', [
      '<rootDir>/src/core/dates/**/*.test.{ts,tsx}',
      '<rootDir>/src/**/*.zones.test.{ts,tsx}',
    ]),
    phone,
  ],
};
