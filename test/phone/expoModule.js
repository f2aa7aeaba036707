const { NativeModulesProxy } = require('expo-modules-core');

/** Gives one of Expo's native modules answers of its own; its generated stand-in answers with empty values. */
module.exports = function expoModule(name, own = {}) {
  expo.modules[name] = { ...NativeModulesProxy[name], ...own };
};
