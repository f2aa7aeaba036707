import { readFileSync } from 'node:fs';
import { PermissionsAndroid, Platform } from 'react-native';
import BlobUtil from 'react-native-blob-util';

import { DownloadDir } from '@/modules/files/local/filePathCreator';
import { openFile, saveToAlbum, saveToDownloads } from '@/platform/files/saveFile';

import { writePhoneFile } from './writePhoneFile';

const { dirs, scanFile } = BlobUtil.fs;

it.each([28, 35])('saves whole files, which other apps can open, on version %i of the system', async (version) => {
  jest.spyOn(Platform, 'Version', 'get').mockReturnValue(version);
  jest.spyOn(PermissionsAndroid, 'request').mockResolvedValue('granted');
  const photo = `${dirs.LegacyPictureDir}/Tessa Line/visit.png`;
  const picture = writePhoneFile('cache/picture.png', 'a visit');
  const letter = writePhoneFile('files/received/letter.pdf', 'a certificate').replace('file://', '');

  await saveToAlbum(picture, 'visit.png');
  expect(readFileSync(photo, 'utf8')).toBe('a visit');
  if (version < 29) expect(scanFile).toHaveBeenCalledWith([{ path: photo, mime: 'image/png' }]);

  const target = `${DownloadDir}/letter.pdf`;
  await saveToDownloads(letter, target);
  await saveToDownloads(letter, target);
  expect(readFileSync(target, 'utf8')).toBe('a certificate');
  await openFile(`file://${target}`);
});
