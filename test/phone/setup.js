const { readdirSync } = require('node:fs');
const { AppState, Platform } = require('react-native');
const { NativeModulesProxy } = require('expo-modules-core');

Platform.constants.Version = 35;
AppState.currentState = 'active';

// The `addListener` of these generated mocks would hide the real event emitter.
for (const nativeModule of Object.values(NativeModulesProxy)) delete nativeModule.addListener;

// Each file mocks the native code of one package.
for (const file of readdirSync(`${__dirname}/mocks`)) require(`./mocks/${file}`);
