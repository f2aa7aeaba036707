/*
 * Tests how photo URIs are converted and which extensions count as media.
 */
import { getFSType } from '../extensions';
import { uriFix } from './names';

// `uriFix` returns every URI unchanged on other systems, so the first test needs this mock.
jest.mock('@/platform/device/device', () => ({ systemName: 'ios' }));

it.each([
  ['ph://A1-B2/L0/001', 'assets-library://asset/asset.heic?id=A1-B2&ext=heic'],
  ['file:///photo.heic', 'file:///photo.heic'],
])('converts the iPhone URI %s to %s', (uri, readableUri) => {
  expect(uriFix('IMG_1.HEIC', uri)).toBe(readableUri);
});

it('treats images and videos as media, but GIFs as files', () => {
  expect(['MP4', 'jpg', 'gif', undefined].map(getFSType)).toEqual(['VIDIMG', 'VIDIMG', 'FILE', 'FILE']);
});
