import {
  availableDefaultRedeemables,
  hasAvailableProgramInvite,
  isRedeemableAvailable,
  makeRedeemableText,
} from './coupons';
import { cleanBranchMobileNumbers, fileDataMaker, formatLocation } from './programmes/availment';
import { displayCombinedCode, getDateDisplayInfo, sortByNearestCoupons } from './programmes/couponDisplay';

const daysFromNow = (days: number) => new Date(Date.now() + days * 86_400_000).toISOString();

it.each([
  [{ status: 'issued', issuedate: daysFromNow(-14) }, false],
  [{ status: 'issued', issuedate: daysFromNow(-13.95), expirydate: daysFromNow(-1) }, true],
  [{ status: 'availed' }, true],
  [{ status: 'availed_max' }, false],
  [{}, false],
])('checks whether coupon %# is available', (coupon, isAvailable) => {
  expect(isRedeemableAvailable(coupon)).toBe(isAvailable);
});

it('separates invitations from coupons, and joins the names of visible coupons', () => {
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

it('sorts by status, then by the date nearest to today', () => {
  const sortedCoupons = [
    { status: 'issued', expirydate: daysFromNow(2) },
    { status: 'issued', expirydate: daysFromNow(5) },
    { status: 'issued' },
    { status: 'availed', availmentdate: daysFromNow(-1), expirydate: daysFromNow(9) },
    { status: 'availed', availmentdate: daysFromNow(-7), expirydate: daysFromNow(1) },
    { status: 'expired' },
    { status: 'redeemed' },
  ];
  const reversedCoupons = [...sortedCoupons].reverse();
  expect([...sortedCoupons].sort(sortByNearestCoupons)).toEqual(sortedCoupons);
  expect(reversedCoupons.sort(sortByNearestCoupons)).toEqual(sortedCoupons);
});

it('formats the code to show at the pharmacy', () => {
  const codes = { availmentcode: '7', redemptioncode: 'R1' };
  expect(displayCombinedCode({ ...codes, availmentdate: '2024-03-05T02:00:00Z' })).toBe('0007 0305 R1');
  expect(displayCombinedCode(codes)).toBe('');
});

it.each([
  ['issued', 'Valid until April 9, 2024'],
  ['expired', 'Expired on April 9, 2024'],
  ['availed', 'Redeemed on March 5, 2024'],
])('shows the date of a coupon with the status %s', (status, text) => {
  const { leading, date } = getDateDisplayInfo({
    status,
    availmentdate: '2024-03-05T02:00:00Z',
    expirydate: '2024-04-09T02:00:00Z',
  });
  expect(leading + date).toBe(text);
});

it('removes empty fields from the branch and the file of a coupon', () => {
  const branch = { id: 1, address: '5 Rizal St', area: '', province: 'Cebu', mobilenumbers: ['', '0917'] };
  expect([formatLocation(branch), formatLocation({ address: 'No id' })]).toEqual(['5 Rizal St, Cebu', '']);
  expect(cleanBranchMobileNumbers(branch).mobilenumbers).toEqual(['0917']);
  expect(fileDataMaker({ uploadid: '', msg: 'Rx.pdf' }, { fileid: 'f' })).toMatchObject({
    uploadid: 'f',
    filename: 'Rx.pdf',
  });
});
