/*
 * Checks what the preparation of a file does to its URI, name and MIME type, with the picture
 * conversion replaced by a fake.
 */
import { getFileNameFromPayload, preprocessFiles } from './preprocessFiles';

// The fake adds ">" to the URI, so an expected URI shows whether a conversion ran and on which
// copy. The URI "broken" makes it fail.
jest.mock('@/platform/pictures/pictureConversion', () => ({
  toJpeg: async (uri: string) => (uri === 'broken' ? Promise.reject(new Error()) : { uri: `${uri}>`, name: 'new.jpg' }),
}));

it.each([
  [{ name: 'a.pdf', mimetype: 'application/pdf' }, ['original', 'a.pdf', 'application/pdf']],
  [{ filename: 'a.heic', type: 'image/heic', fileCopyUri: 'copy' }, ['copy>', 'new.jpg', 'image/jpeg']],
  [{ name: 'a.webp' }, ['original>', 'new.jpg', 'image/jpeg']],
  [{ name: 'a.HEIC', type: 'image/jpeg' }, ['original', 'a.HEIC_.jpeg', 'image/jpeg']],
  [{ name: 'a.heif', type: 'image/heif' }, ['original', 'a.heif', 'image/heif']],
  [{ uri: 'broken', name: 'a.heic', type: 'image/heic' }, ['broken', 'a.heic', 'image/heic']],
])('prepares %j for the upload as %j', async (payload, expectedFile) => {
  // The payload is spread last, so a row can replace the default URI, as the "broken" row does.
  const file = await preprocessFiles({ uri: 'original', ...payload });
  expect([file.uri, getFileNameFromPayload(file), file.type]).toEqual(expectedFile);
});

it('rejects a file without a URI', () =>
  expect(preprocessFiles({ name: 'a.pdf' })).rejects.toMatchObject({ message: 'URI is empty' }));
