import { reverseGeocode } from '@/platform/map/geocoder';

const timog = { lat: 14.6345, lng: 121.0368, swLat: 12, swLng: 119, neLat: 18, neLng: 124 };

it('names a point that the phone can’t name', async () => {
  jest.useFakeTimers();
  const found = reverseGeocode({ ...timog, maxResults: 1, locale: 'en' });
  await jest.advanceTimersByTimeAsync(5000);
  jest.useRealTimers();
  await expect(found).resolves.toMatchObject([{ formattedAddress: expect.stringContaining('46 Timog Avenue') }]);
});
