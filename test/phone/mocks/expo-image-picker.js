const mockExpoModule = require('../mockExpoModule');
const { writePhoneFile } = require('../writePhoneFile');

mockExpoModule('ExponentImagePicker', {
  launchImageLibraryAsync: async () => ({
    canceled: false,
    assets: [{ uri: writePhoneFile('cache/ImagePicker/5e.jpeg') }],
  }),
});
