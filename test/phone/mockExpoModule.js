const { NativeModulesProxy } = require('expo-modules-core');

/** Mocks a native module of Expo. Functions that `functions` doesn't contain return empty values. */
module.exports = function mockExpoModule(name, functions = {}) {
  expo.modules[name] = { ...NativeModulesProxy[name], ...functions };
};
