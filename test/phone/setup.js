const { readdirSync } = require('node:fs');
const { AppState, Platform } = require('react-native');
const { NativeModulesProxy } = require('expo-modules-core');

Platform.constants.Version = 35;
AppState.currentState = 'active';

// It hides the real emitter.
for (const module of Object.values(NativeModulesProxy)) delete module.addListener;

// One file for each package whose native half is needed.
for (const file of readdirSync(`${__dirname}/standIns`)) require(`./standIns/${file}`);
