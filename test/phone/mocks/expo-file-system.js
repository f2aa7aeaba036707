jest.mock('expo-file-system', () => ({
  File: function File(uri) {
    const stats = require('node:fs').statSync(new URL(uri), { throwIfNoEntry: false });
    Object.assign(this, { exists: !!stats, size: stats?.size ?? 0, type: '' });
  },
}));
