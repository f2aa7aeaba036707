jest.mock('expo-image-manipulator', () => {
  const { writePhoneFile } = require('../writePhoneFile');
  const picture = { saveAsync: async () => ({ uri: writePhoneFile('cache/ImageManipulator/5e.jpg') }) };
  return {
    SaveFormat: { JPEG: 'jpeg' },
    ImageManipulator: {
      manipulate: (_uri, { maxWidth, maxHeight } = {}) => ({
        async renderAsync() {
          if (!maxWidth || !maxHeight) throw new Error('A photo of 50 megapixels takes 200 MB at its full size.');
          return picture;
        },
      }),
    },
  };
});
