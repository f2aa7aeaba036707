/*
 * Tests the path from a file's name and upload id to its copies in the cache and on the phone.
 * Downloads go through the file system module into the cache folder, while the final step to the
 * album or download folder is mocked. The tests therefore check the cache by listing its folder,
 * and the final step by the arguments of the mocks.
 */
import { sandbox } from '@test/sandbox';
import { waitFor } from '@testing-library/react';

import { settings } from '@/core/config';
import * as fileSystem from '@/platform/files/fileSystem';
import { saveToAlbum, saveToDownloads } from '@/platform/files/saveFile';
import { clearAccountData } from '@/shell/account/session';

import { _FileDirectory, DownloadDir, filePathCreator } from './filePathCreator';
import { AndroidContentURIHandler, convertLocalFileToBase64, deleteFile, listFiles } from './localFiles';
import { saveFile } from './saveFile';

jest.mock('@/platform/files/saveFile');

const longName = 'Laboratory Request for Complete Blood Count and Urinalysis.pdf';
const guide = { source: `${settings.filesURL}samples/guide.pdf`, uploadid: 'g.pdf' };
const save = (file: Parameters<typeof saveFile>[0]) => saveFile(file).savedFilePromise;
const getCachedNames = async () => (await listFiles(_FileDirectory)).map(({ filename }) => filename);

// The tests compare the complete list of cached names and read the first recorded call of a mock,
// so each one needs an empty cache and fresh mocks.
beforeEach(async () => {
  for (const mockedSave of [saveToAlbum, saveToDownloads]) jest.mocked(mockedSave).mockReset().mockResolvedValue();
  await fileSystem.remove(_FileDirectory);
});

// The long name shows the limit of 50 characters: ".pdf" takes 4, so 46 remain for the base name
// and the upload id is cut off. In the last row, slashes and the line break become hyphens, and
// the dots at the start disappear.
it.each([
  ['Lab Request.pdf', '5f3e2a.pdf', 'C', 'LabRequest_5f3e2a.pdf', 'C__5f3e2a.pdf'],
  [longName, 'a1b2c3d4e5.pdf', 'C', 'LaboratoryRequestforCompleteBloodCountandUrina.pdf', 'C__a1b2c3d4e5.pdf'],
  ['', 'abc.jpg', '', '_abc.jpg', 'abc.jpg'],
  ['photo.JPG', 'x9.JPG', 'C', 'photo_x9.jpg', 'C__x9.JPG'],
  ['../05/12\n.pdf', '../../keys.pdf', '', '-05-12-_..-..-keys.pdf', '-..-keys.pdf'],
])('creates safe paths for the file name %j and the upload id %s', (filename, uploadid, channelid, download, cache) => {
  expect(filePathCreator({ filename, uploadid, channelid, forDownload: true })).toMatchObject({
    filePath: `${DownloadDir}/${download}`,
    cachePath: `${_FileDirectory}/${cache}`,
  });
});

it.each([403, 'drop'] as const)(
  'keeps the cached file and saves nothing if the download fails (%s)',
  async (status) => {
    await save(guide);
    const cachedContent = fileSystem.getFileContent(`${_FileDirectory}/g.pdf`);
    await sandbox.addFault({ host: 'files', path: '/samples/', status });
    await expect(save({ ...guide, forDownload: true })).rejects.toBeInstanceOf(Error);
    expect(fileSystem.getFileContent(`${_FileDirectory}/g.pdf`)).toBe(cachedContent);
    // The list would also show a ".part" file, so this proves that the temporary download was
    // removed.
    expect(await getCachedNames()).toEqual(['g.pdf']);
    expect(saveToDownloads).not.toHaveBeenCalled();
  },
);

it('saves the cached file if the source is no web URL, and rejects if there is no cached file', async () => {
  const photo = { source: 'file:///p.jpg', uploadid: 'p.jpg', forDownload: true };
  // The source is no web URL and the cache is empty, so the promise rejects without a reason.
  await expect(save(photo)).rejects.toBeUndefined();
  await save({ source: `${settings.filesURL}samples/photo.jpg`, uploadid: 'p.jpg' });
  // The same upload id leads to the same cache path, so this call finds the photo that the
  // previous line has cached.
  await save(photo);
  expect(saveToAlbum).toHaveBeenCalledWith(`${_FileDirectory}/p.jpg`, '_p.jpg');
});

it('adds a number to a shortened name that another download already has', async () => {
  const file = { ...guide, filename: longName, forDownload: true };
  const { filePath } = filePathCreator(file);
  // Occupies the shortened download path first, so that the search for an unused path has to
  // continue with number 2.
  await fileSystem.downloadFile(guide.source, filePath).statusPromise;
  await save(file);
  expect(jest.mocked(saveToDownloads).mock.calls[0]?.[1]).toMatch(/Urina\(2\)\.pdf$/);
});

it('leaves no file behind after a cancelled download', async () => {
  const { savedFilePromise, cancel } = saveFile({ ...guide, uploadid: 'no.pdf', forDownload: true });
  // This runs before the cache folder has been created, so `saveFile` stops before it starts a
  // transfer.
  cancel();
  await savedFilePromise.catch(() => {});
  await save(guide);
  expect(await getCachedNames()).toEqual(['g.pdf']);
});

it('deletes the cached files when the patient signs out', async () => {
  await save(guide);
  clearAccountData();
  // `clearAccountData` isn't awaited here, so the test polls until the folder is empty.
  await waitFor(async () => expect(await getCachedNames()).toEqual([]));
});

it('deletes a cached file by its path, but not by its `LocalFile`', async () => {
  await save(guide);
  const path = `${_FileDirectory}/g.pdf`;
  // Both paths are equal here, so deleting `filePath` would also delete the cached copy. The next
  // line shows that the file still exists.
  await deleteFile({ ...filePathCreator(guide), filePath: path, cachePath: path });
  expect(await AndroidContentURIHandler(path)).toMatchObject({ filename: 'g.pdf' });

  await deleteFile(path);
  expect(await getCachedNames()).toEqual([]);
  // The file no longer exists, so only the prefix of the data URL remains.
  expect(await convertLocalFileToBase64(path)).toBe('data:image/png;base64,');
});
