import { getFileNameFromPayload, preprocessFiles } from './preprocessFiles';

jest.mock('@/platform/pictures/pictureConversion', () => ({
  toJpeg: async (uri: string) => (uri === 'broken' ? Promise.reject(new Error()) : { uri: `${uri}>`, name: 'new.jpg' }),
}));

it.each([
  [{ name: 'a.pdf', mimetype: 'application/pdf' }, ['own', 'a.pdf', 'application/pdf']],
  [{ filename: 'a.heic', type: 'image/heic', fileCopyUri: 'copy' }, ['copy>', 'new.jpg', 'image/jpeg']],
  [{ name: 'a.webp' }, ['own>', 'new.jpg', 'image/jpeg']],
  [{ name: 'a.HEIC', type: 'image/jpeg' }, ['own', 'a.HEIC_.jpeg', 'image/jpeg']],
  [{ name: 'a.heif', type: 'image/heif' }, ['own', 'a.heif', 'image/heif']],
  [{ uri: 'broken', name: 'a.heic', type: 'image/heic' }, ['broken', 'a.heic', 'image/heic']],
])('sends %j as %j', async (payload, sent) => {
  const file = await preprocessFiles({ uri: 'own', ...payload });
  expect([file.uri, getFileNameFromPayload(file), file.type]).toEqual(sent);
});

it('refuses a file without an address', () =>
  expect(preprocessFiles({ name: 'a.pdf' })).rejects.toMatchObject({ message: 'URI is empty' }));
