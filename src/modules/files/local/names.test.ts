import { getFSType } from '../extensions';
import { uriFix } from './names';

jest.mock('@/platform/device/device', () => ({ systemName: 'ios' }));

it.each([
  ['ph://A1-B2/L0/001', 'assets-library://asset/asset.heic?id=A1-B2&ext=heic'],
  ['file:///photo.heic', 'file:///photo.heic'],
])('reads an iPhone’s photo %s at %s', (address, readable) => {
  expect(uriFix('IMG_1.HEIC', address)).toBe(readable);
});

it('takes pictures and videos for the album, but no GIF', () => {
  expect(['MP4', 'jpg', 'gif', undefined].map(getFSType)).toEqual(['VIDIMG', 'VIDIMG', 'FILE', 'FILE']);
});
