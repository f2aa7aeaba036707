const expoModule = require('../expoModule');
const { leaveFile } = require('../leaveFile');

expoModule('ExpoDocumentPicker', {
  async getDocumentAsync() {
    const uri = leaveFile('cache/DocumentPicker/5e.pdf');
    return { canceled: false, assets: [{ uri, name: 'letter.pdf', mimeType: 'application/pdf', size: 1 }] };
  },
});
