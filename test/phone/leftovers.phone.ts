import BlobUtil from 'react-native-blob-util';

import { forgetLocalFiles } from '@/modules/files/local/localFiles';

it('leaves no shown or picked document on the phone once the account has gone', async () => {
  const shown = `${'5e'.repeat(20)}.pdf`;
  const unlink = jest.fn(async (_path: string) => {});
  const ls = async () => [shown, 'DocumentPicker', 'ExponentAsset-5e.pdf', 'WebView'];
  Object.assign(BlobUtil.fs, { exists: async () => true, ls, unlink });

  await forgetLocalFiles();
  expect(unlink.mock.calls.flat().sort()).toEqual([
    `/data/cache/${shown}`,
    '/data/cache/DocumentPicker',
    '/data/files/received',
  ]);
});
