const preset = require('jest-expo/web/jest-preset');

// Packages in node_modules that are not plain CommonJS and so go through Babel.
const compiled = [
  '(jest-)?react-native',
  '@react-native',
  '@react-navigation',
  'standard-navigation',
  'expo',
  '@expo',
  '@gorhom',
  'immer',
  '@reduxjs',
  'react-redux',
  'redux',
  'reselect',
];

module.exports = {
  ...preset,
  testEnvironment: './test/environment.js',
  setupFilesAfterEnv: ['@testing-library/jest-dom'],
  setupFiles: [...(preset.setupFiles ?? []), './test/setup.js'],
  moduleNameMapper: {
    // First match wins, and the preset's first pattern sends react-native to the native package.
    '^react-native$': 'react-native-web',
    '^@react-native/assets-registry/registry$': 'react-native-web/dist/modules/AssetRegistry',
    '\\.svg$': '<rootDir>/test/svg.tsx',
    ...preset.moduleNameMapper,
    '^@/(.*)$': '<rootDir>/src/$1',
    '^@test/(.*)$': '<rootDir>/test/$1',
  },
  transformIgnorePatterns: [`/node_modules/(?!(${compiled.join('|')}))`],
  testMatch: ['<rootDir>/src/**/*.test.{ts,tsx}'],
};
