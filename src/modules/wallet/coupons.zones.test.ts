import {
  availableDefaultRedeemables,
  hasAvailableProgramInvite,
  isRedeemableAvailable,
  makeRedeemableText,
} from './coupons';
import { cleanBranchMobileNumbers, fileDataMaker, formatLocation } from './programmes/availment';
import { displayCombinedCode, getDateDisplayInfo, sortByNearestCoupons } from './programmes/couponDisplay';

const inDays = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString();

it.each([
  [{ status: 'issued', issuedate: inDays(-14) }, false],
  [{ status: 'issued', issuedate: inDays(-13.95), expirydate: inDays(-1) }, true],
  [{ status: 'availed' }, true],
  [{ status: 'availed_max' }, false],
  [{}, false],
])('judges whether coupon %# can be used', (coupon, isAvailable) => {
  expect(isRedeemableAvailable(coupon)).toBe(isAvailable);
});

it('tells invitations from coupons, and names those that are visible', () => {
  const coupons = [
    { status: 'issued', coupontype: 'programinvite', name: 'Sensor' },
    { status: 'issued', shortname: 'Sample', name: 'Free sample' },
    { status: 'archived', name: 'Old' },
    { status: 'expired' },
  ];
  expect(availableDefaultRedeemables(coupons)).toEqual([coupons[1]]);
  expect([hasAvailableProgramInvite(coupons), hasAvailableProgramInvite(null)]).toEqual([true, false]);
  expect(makeRedeemableText(coupons)).toBe('Sensor, Sample');
});

it('sorts by status, then by what is nearest to today, from any order', () => {
  const sorted = [
    { status: 'issued', expirydate: inDays(2) },
    { status: 'issued', expirydate: inDays(5) },
    { status: 'issued' },
    { status: 'availed', availmentdate: inDays(-1), expirydate: inDays(9) },
    { status: 'availed', availmentdate: inDays(-7), expirydate: inDays(1) },
    { status: 'expired' },
    { status: 'redeemed' },
  ];
  for (const given of [[...sorted], [...sorted].reverse()]) expect(given.sort(sortByNearestCoupons)).toEqual(sorted);
});

it('writes the code for the counter', () => {
  const codes = { availmentcode: '7', redemptioncode: 'R1' };
  expect(displayCombinedCode({ ...codes, availmentdate: '2024-03-05T02:00:00Z' })).toBe('0007 0305 R1');
  expect(displayCombinedCode(codes)).toBe('');
});

it.each([
  ['issued', 'Valid until April 9, 2024'],
  ['expired', 'Expired on April 9, 2024'],
  ['availed', 'Redeemed on March 5, 2024'],
])('dates a coupon that is %s', (status, line) => {
  const { leading, date } = getDateDisplayInfo({
    status,
    availmentdate: '2024-03-05T02:00:00Z',
    expirydate: '2024-04-09T02:00:00Z',
  });
  expect(leading + date).toBe(line);
});

it('leaves out what is empty in a coupon’s branch and file', () => {
  const branch = { id: 1, address: '5 Rizal St', area: '', province: 'Cebu', mobilenumbers: ['', '0917'] };
  expect([formatLocation(branch), formatLocation({ address: 'No id' })]).toEqual(['5 Rizal St, Cebu', '']);
  expect(cleanBranchMobileNumbers(branch).mobilenumbers).toEqual(['0917']);
  expect(fileDataMaker({ uploadid: '', msg: 'Rx.pdf' }, { fileid: 'f' })).toMatchObject({
    uploadid: 'f',
    filename: 'Rx.pdf',
  });
});
