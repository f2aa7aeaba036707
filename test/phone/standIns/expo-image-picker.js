const expoModule = require('../expoModule');
const { writePhoneFile } = require('../writePhoneFile');

expoModule('ExponentImagePicker', {
  launchImageLibraryAsync: async () => ({
    canceled: false,
    assets: [{ uri: writePhoneFile('cache/ImagePicker/5e.jpeg') }],
  }),
});
