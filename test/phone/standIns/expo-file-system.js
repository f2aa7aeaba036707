jest.mock('expo-file-system', () => ({
  File: function File(uri) {
    const facts = require('node:fs').statSync(new URL(uri), { throwIfNoEntry: false });
    Object.assign(this, { exists: !!facts, size: facts?.size ?? 0, type: '' });
  },
}));
