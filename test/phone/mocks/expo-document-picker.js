const mockExpoModule = require('../mockExpoModule');
const { writePhoneFile } = require('../writePhoneFile');

mockExpoModule('ExpoDocumentPicker', {
  async getDocumentAsync() {
    const uri = writePhoneFile('cache/DocumentPicker/5e.pdf');
    return { canceled: false, assets: [{ uri, name: 'letter.pdf', mimeType: 'application/pdf', size: 1 }] };
  },
});
