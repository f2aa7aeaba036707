jest.mock('react-native-pdf', () => {
  const { createHash } = require('node:crypto');
  const { writePhoneFile } = require('../writePhoneFile');
  return function Pdf({ source: { uri = '', cacheFileName } }) {
    const hashedFileName = `${createHash('sha1').update(uri).digest('hex')}.pdf`;
    writePhoneFile(`cache/${cacheFileName ?? hashedFileName}`);
    return null;
  };
});
