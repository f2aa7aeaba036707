import { reverseGeocode } from '@/platform/map/geocoder';

const timogAvenue = { lat: 14.6345, lng: 121.0368, swLat: 12, swLng: 119, neLat: 18, neLng: 124 };

it('fetches the address of a point from the place service if the phone doesn’t find one', async () => {
  jest.useFakeTimers();
  const addresses = reverseGeocode({ ...timogAvenue, maxResults: 1, locale: 'en' });
  await jest.advanceTimersByTimeAsync(5000);
  jest.useRealTimers();
  await expect(addresses).resolves.toMatchObject([{ formattedAddress: expect.stringContaining('46 Timog Avenue') }]);
});
