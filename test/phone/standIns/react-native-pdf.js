jest.mock('react-native-pdf', () => {
  const { createHash } = require('node:crypto');
  const { writePhoneFile } = require('../writePhoneFile');
  return function Pdf({ source: { uri = '', cacheFileName } }) {
    writePhoneFile(`cache/${cacheFileName ?? `${createHash('sha1').update(uri).digest('hex')}.pdf`}`);
    return null;
  };
});
