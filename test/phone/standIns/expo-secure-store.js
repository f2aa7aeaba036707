const expoModule = require('../expoModule');

const kept = new Map();

expoModule('ExpoSecureStore', {
  getValueWithKeySync: (key) => kept.get(key) ?? null,
  setValueWithKeySync: (value, key) => kept.set(key, value),
});
