const mockExpoModule = require('../mockExpoModule');

const values = new Map();

mockExpoModule('ExpoSecureStore', {
  getValueWithKeySync: (key) => values.get(key) ?? null,
  setValueWithKeySync: (value, key) => values.set(key, value),
});
