const expoModule = require('../expoModule');
const { writePhoneFile } = require('../writePhoneFile');

expoModule('ExpoDocumentPicker', {
  async getDocumentAsync() {
    const uri = writePhoneFile('cache/DocumentPicker/5e.pdf');
    return { canceled: false, assets: [{ uri, name: 'letter.pdf', mimeType: 'application/pdf', size: 1 }] };
  },
});
