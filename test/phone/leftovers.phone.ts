import { Image } from 'expo-image';
import { Networking } from 'react-native';
import BlobUtil from 'react-native-blob-util';

import { forgetLocalFiles } from '@/modules/files/local/localFiles';

it('leaves no document, picture or cookie on the phone once the account has gone', async () => {
  const shown = `${'5e'.repeat(20)}.pdf`;
  const unlink = jest.fn(async (_path: string) => {});
  const ls = async () => [shown, 'DocumentPicker', 'ExponentAsset-5e.pdf', 'WebView'];
  Object.assign(BlobUtil.fs, { exists: async () => true, ls, unlink });
  const clearPictures = jest.spyOn(Image, 'clearDiskCache');
  const clearCookies = jest.spyOn(Networking, 'clearCookies').mockImplementation();

  await forgetLocalFiles();
  expect(clearPictures).toHaveBeenCalled();
  expect(clearCookies).toHaveBeenCalled();
  expect(unlink.mock.calls.flat().sort()).toEqual([
    `/data/cache/${shown}`,
    '/data/cache/DocumentPicker',
    '/data/files/received',
  ]);
});
