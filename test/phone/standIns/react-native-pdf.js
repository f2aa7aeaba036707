jest.mock('react-native-pdf', () => {
  const { createHash } = require('node:crypto');
  const { leaveFile } = require('../leaveFile');
  return function Pdf({ source: { uri = '', cacheFileName } }) {
    leaveFile(`cache/${cacheFileName ?? `${createHash('sha1').update(uri).digest('hex')}.pdf`}`);
    return null;
  };
});
