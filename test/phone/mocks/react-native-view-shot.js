jest.mock('react-native-view-shot', () => {
  const { rmSync } = require('node:fs');
  const { writePhoneFile } = require('../writePhoneFile');
  let screenshotCount = 0;

  /** Whether this fiber, or one below or after it, renders an image of expo-image. These are in the graphics memory. */
  const containsExpoImage = (fiber) =>
    !!fiber && (/ExpoImage/.test(fiber.type) || containsExpoImage(fiber.child) || containsExpoImage(fiber.sibling));

  return {
    async captureRef(view) {
      if (containsExpoImage(view._reactInternals?.child)) {
        throw new Error('Software rendering doesn’t support hardware bitmaps');
      }
      screenshotCount += 1;
      // The package uses the internal or the external storage, whichever has more free space. Here it is the external one.
      return writePhoneFile(`shared/Android/data/app/cache/ReactNative-snapshot-image${screenshotCount}.png`);
    },
    releaseCapture: (uri) => rmSync(new URL(uri), { force: true }),
  };
});
