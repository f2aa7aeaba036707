jest.mock('react-native-view-shot', () => {
  const { rmSync } = require('node:fs');
  const { writePhoneFile } = require('../writePhoneFile');
  let screenshotCount = 0;

  /**
   * Whether expo-image renders an image in this part of React's component tree: in the fiber, its descendants or its
   * next siblings. Android keeps such images in the graphics memory, so a screenshot can't contain them.
   */
  const containsExpoImage = (fiber) =>
    !!fiber && (/ExpoImage/.test(fiber.type) || containsExpoImage(fiber.child) || containsExpoImage(fiber.sibling));

  return {
    async captureRef(view) {
      if (containsExpoImage(view._reactInternals?.child)) {
        throw new Error('Software rendering doesn’t support hardware bitmaps');
      }
      screenshotCount += 1;
      // The package uses the internal or the external storage, whichever has more free space. Here it is the external
      // one.
      return writePhoneFile(`shared/Android/data/app/cache/ReactNative-snapshot-image${screenshotCount}.png`);
    },
    releaseCapture: (uri) => rmSync(new URL(uri), { force: true }),
  };
});
