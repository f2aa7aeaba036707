const expoModule = require('../expoModule');
const { leaveFile } = require('../leaveFile');

expoModule('ExponentImagePicker', {
  launchImageLibraryAsync: async () => ({ canceled: false, assets: [{ uri: leaveFile('cache/ImagePicker/5e.jpeg') }] }),
});
