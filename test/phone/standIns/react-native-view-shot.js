jest.mock('react-native-view-shot', () => {
  const { rmSync } = require('node:fs');
  const { writePhoneFile } = require('../writePhoneFile');
  let count = 0;

  /** Whether this part of the tree, or one beside it, shows a picture that lies in the graphics memory. */
  const holdsPicture = (part) =>
    !!part && (/ExpoImage/.test(part.type) || holdsPicture(part.child) || holdsPicture(part.sibling));

  return {
    async captureRef(view) {
      if (holdsPicture(view._reactInternals?.child))
        throw new Error('Software rendering doesn’t support hardware bitmaps');
      count += 1;
      // It takes the disk with more room.
      return writePhoneFile(`shared/Android/data/app/cache/ReactNative-snapshot-image${count}.png`);
    },
    releaseCapture: (uri) => rmSync(new URL(uri), { force: true }),
  };
});
