jest.mock('react-native-view-shot', () => {
  const { rmSync } = require('node:fs');
  const leaveFile = require('../leaveFile');
  let count = 0;
  return {
    async captureRef(_view) {
      count += 1;
      // It takes the disk with more room.
      return leaveFile(`shared/Android/data/app/cache/ReactNative-snapshot-image${count}.png`);
    },
    releaseCapture: (uri) => rmSync(new URL(uri), { force: true }),
  };
});
