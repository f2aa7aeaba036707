jest.mock('expo-image-manipulator', () => {
  const { writePhoneFile } = require('../writePhoneFile');
  const image = { saveAsync: async () => ({ uri: writePhoneFile('cache/ImageManipulator/5e.jpg') }) };
  return {
    SaveFormat: { JPEG: 'jpeg' },
    ImageManipulator: {
      manipulate: (_uri, { maxWidth, maxHeight } = {}) => ({
        async renderAsync() {
          const hasMaxSize = maxWidth && maxHeight;
          if (!hasMaxSize) throw new Error('At its full size, a photo of 50 megapixels needs 200 MB of memory.');
          return image;
        },
      }),
    },
  };
});
