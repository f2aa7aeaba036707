import { readFileSync } from 'node:fs';
import { PermissionsAndroid, Platform } from 'react-native';
import BlobUtil from 'react-native-blob-util';

import { DownloadDir } from '@/modules/files/local/filePathCreator';
import { openFile, saveToAlbum, saveToDownloads } from '@/platform/files/saveFile';

import { writePhoneFile } from './writePhoneFile';

const { dirs, scanFile } = BlobUtil.fs;

it.each([28, 35])(
  'saves complete files where other apps can open them, with Android API level %i',
  async (apiLevel) => {
    jest.spyOn(Platform, 'Version', 'get').mockReturnValue(apiLevel);
    jest.spyOn(PermissionsAndroid, 'request').mockResolvedValue('granted');
    const cachedPicture = writePhoneFile('cache/picture.png', 'a visit');
    const cachedLetter = writePhoneFile('files/received/letter.pdf', 'a certificate').replace('file://', '');

    const savedPicture = `${dirs.LegacyPictureDir}/Tessa Line/visit.png`;
    await saveToAlbum(cachedPicture, 'visit.png');
    expect(readFileSync(savedPicture, 'utf8')).toBe('a visit');
    const hasMediaStore = apiLevel >= 29;
    if (!hasMediaStore) expect(scanFile).toHaveBeenCalledWith([{ path: savedPicture, mime: 'image/png' }]);

    const savedLetter = `${DownloadDir}/letter.pdf`;
    await saveToDownloads(cachedLetter, savedLetter);
    await saveToDownloads(cachedLetter, savedLetter);
    expect(readFileSync(savedLetter, 'utf8')).toBe('a certificate');
    await openFile(`file://${savedLetter}`);
  },
);
