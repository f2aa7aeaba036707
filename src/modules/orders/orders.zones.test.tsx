/*
 * Tests the rules of place and time for orders: which pharmacy serves a city, whether an order is
 * in time for same-day delivery, and how its date reads. The first test runs the provider against
 * the sandbox, and the others call the functions directly. Times are written in UTC, eight hours
 * behind Philippine time.
 */
import { installFakeClock } from '@test/clock';
import { renderDataHook } from '@test/renderDataHook';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { waitFor } from '@testing-library/react';

import { getFinalPharmacyObject, getFinalPharmacyObjectByForm, isWithinSDDCutoff } from './pharmacyRules';
import { DeliveryHours } from './provider/DeliveryHours';
import { grabOrderItems } from './provider/orderLists';

it('provides the pharmacy for the capital region', async () => {
  await signIn();
  // The partner request fails, so the provider has to become ready without its response.
  await sandbox.addFault({ path: '/api/partners', status: 500 });
  installFakeClock();
  const result = renderDataHook(() => DeliveryHours.useValue(), DeliveryHours);
  // Makes sure that the failing request was sent before the result is checked.
  await waitFor(async () => expect(await sandbox.getRequests('/api/partners')).toHaveLength(1));
  await waitFor(() => expect(result.current).toMatchObject({ ready: true, data: { partnercode: 'didazedizu' } }));
});

const saturday = 6;
const serviceHours = [{ dow: saturday, starttime: '09:00', endtime: '15:00' }];

// Both ends of the range count: 07:00 UTC is 15:00 in the Philippines and still in time, but a
// millisecond later is too late.
it.each([
  ['Saturday 9:00', '2024-03-02T01:00:00.000Z', true],
  ['Saturday 15:00', '2024-03-02T07:00:00.000Z', true],
  ['a moment later', '2024-03-02T07:00:00.001Z', false],
  ['Sunday 10:00', '2024-03-03T02:00:00.000Z', false],
  // At this time, it is still Sunday in most other time zones.
  ['Monday 0:30', '2024-03-03T16:30:00.000Z', true],
])('checks the same-day delivery of an order on %s in Philippine time: %s is %s', (_, time, expected) => {
  expect(isWithinSDDCutoff(serviceHours, time)).toBe(expected);
  // Without service hours, no time passes, not even those accepted above.
  expect(isWithinSDDCutoff([], time)).toBe(false);
});

// Within Cebu, the city decides. Quezon City is found by its name alone, without a region or
// province.
it.each([
  [{ region: 'National Capital Region (NCR)' }, 'didazedizu'],
  [{ province: 'Cebu', name: 'Cebu City' }, 'didazedizu'],
  [{ province: 'Cebu', name: 'City Of Toledo' }, '__NoSupportedPharmacy'],
  [{ province: 'Aklan' }, '__NoSupportedPharmacy'],
  [{ name: 'Quezon City' }, 'didazedizu'],
])('finds the pharmacy for %j', (city, partnercode) => {
  // Another partner comes first in the list, so taking the first entry would fail.
  expect(getFinalPharmacyObject([{ partnercode: 'devudor' }, { partnercode: 'didazedizu' }], city)).toEqual({
    partnercode,
  });
});

// With coupons, Aklan has a pharmacy, unlike in the table above.
it.each([
  [{ province: 'Aklan' }, false, 'didazedizu'],
  [{ province: 'Rizal' }, true, '__NoSupportedPharmacy'],
  [{ region: 'National Capital Region (NCR)' }, true, 'didazedizu'],
])(
  'finds the pharmacy for an order with coupons in %j (weight-management programme: %s)',
  (city, hasSaxenda, partnercode) => {
    expect(getFinalPharmacyObjectByForm([{ partnercode: 'didazedizu' }], city, true, hasSaxenda)).toEqual({
      partnercode,
    });
  },
);

it('formats the date of an order in Philippine time', () => {
  // 07:05 UTC is 15:05 in the Philippines. An order with nothing but a date lands in `PAST`.
  const [order] = grabOrderItems([{ daterequested: '2024-01-07T07:05:00.000Z' }]).PAST;
  expect(order?.datestring).toBe('3:05 PM, Jan 07, 2024');
});
