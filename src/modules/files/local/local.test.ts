import { control } from '@test/control';
import { waitFor } from '@testing-library/react';

import { settings } from '@/core/config';
import * as fileSystem from '@/platform/files/fileSystem';
import { saveToAlbum, saveToDownloads } from '@/platform/files/saveFile';
import { clearAccountData } from '@/shell/account/session';

import { _FileDirectory, DownloadDir, filePathCreator } from './filePathCreator';
import { AndroidContentURIHandler, convertLocalFileToBase64, deleteFile, listFiles } from './localFiles';
import { saveFile } from './saveFile';

jest.mock('@/platform/files/saveFile');

const long = 'Laboratory Request for Complete Blood Count and Urinalysis.pdf';
const guide = { source: `${settings.filesURL}samples/guide.pdf`, uploadid: 'g.pdf' };
const save = (wanted: Parameters<typeof saveFile>[0]) => saveFile(wanted).done;
const stored = async () => (await listFiles(_FileDirectory)).map(({ filename }) => filename);

beforeEach(async () => {
  for (const keep of [saveToAlbum, saveToDownloads]) jest.mocked(keep).mockReset().mockResolvedValue();
  await fileSystem.remove(_FileDirectory);
});

it.each([
  ['Lab Request.pdf', '5f3e2a.pdf', 'C', 'LabRequest_5f3e2a.pdf', 'C__5f3e2a.pdf'],
  [long, 'a1b2c3d4e5.pdf', 'C', 'LaboratoryRequestforCompleteBloodCountandUrina.pdf', 'C__a1b2c3d4e5.pdf'],
  ['', 'abc.jpg', '', '_abc.jpg', 'abc.jpg'],
  ['photo.JPG', 'x9.JPG', 'C', 'photo_x9.jpg', 'C__x9.JPG'],
  ['../05/12\n.pdf', '../../keys.pdf', '', '-05-12-_..-..-keys.pdf', '-..-keys.pdf'],
])('names the copies of %j, %s', (filename, uploadid, channelid, download, cache) => {
  expect(filePathCreator({ filename, uploadid, channelid, forDownload: true })).toMatchObject({
    filePath: `${DownloadDir}/${download}`,
    cachePath: `${_FileDirectory}/${cache}`,
  });
});

it.each([403, 'drop'] as const)('keeps the good copy and saves nothing when the host answers %s', async (status) => {
  await save(guide);
  const good = fileSystem.contentOf(`${_FileDirectory}/g.pdf`);
  await control.fault({ host: 'files', path: '/samples/', status });
  await expect(save({ ...guide, forDownload: true })).rejects.toBeInstanceOf(Error);
  expect(fileSystem.contentOf(`${_FileDirectory}/g.pdf`)).toBe(good);
  expect(await stored()).toEqual(['g.pdf']);
  expect(saveToDownloads).not.toHaveBeenCalled();
});

it('takes its own copy for a source that is no web address, where it has one', async () => {
  const picture = { source: 'file:///p.jpg', uploadid: 'p.jpg', forDownload: true };
  await expect(save(picture)).rejects.toBeUndefined();
  await save({ source: `${settings.filesURL}samples/photo.jpg`, uploadid: 'p.jpg' });
  await save(picture);
  expect(saveToAlbum).toHaveBeenCalledWith(`${_FileDirectory}/p.jpg`, '_p.jpg');
});

it('gives a number to a long name that another document has taken', async () => {
  const wanted = { ...guide, filename: long, forDownload: true };
  const { filePath } = filePathCreator(wanted);
  await fileSystem.downloadFile(guide.source, filePath).done;
  await save(wanted);
  expect(jest.mocked(saveToDownloads).mock.calls[0]?.[1]).toMatch(/Urina\(2\)\.pdf$/);
});

it('leaves nothing of a cancelled download', async () => {
  const { done, cancel } = saveFile({ ...guide, uploadid: 'no.pdf', forDownload: true });
  cancel();
  await done.catch(() => {});
  await save(guide);
  expect(await stored()).toEqual(['g.pdf']);
});

it('keeps no copy beyond the account', async () => {
  await save(guide);
  clearAccountData();
  await waitFor(async () => expect(await stored()).toEqual([]));
});

it('deletes a copy by its path, but of a record only the download', async () => {
  await save(guide);
  const path = `${_FileDirectory}/g.pdf`;
  await deleteFile({ ...filePathCreator(guide), filePath: path, cachePath: path });
  expect(await AndroidContentURIHandler(path)).toMatchObject({ filename: 'g.pdf' });

  await deleteFile(path);
  expect(await stored()).toEqual([]);
  expect(await convertLocalFileToBase64(path)).toBe('data:image/png;base64,');
});
