import {
  availableDefaultRedeemables,
  hasAvailableProgramInvite,
  isRedeemableAvailable,
  makeRedeemableText,
} from './programmeCoupons';
import { cleanBranchMobileNumbers, fileDataMaker, formatLocation } from './programmes/availment';
import { displayCombinedCode, getDateDisplayInfo, sortByNearestCoupons } from './programmes/couponDisplay';

const millisecondsPerDay = 86_400_000;
const getDateInDays = (days: number) => new Date(Date.now() + days * millisecondsPerDay).toISOString();

it.each([
  [{ status: 'issued', issuedate: getDateInDays(-14) }, false],
  [{ status: 'issued', issuedate: getDateInDays(-13.95), expirydate: getDateInDays(-1) }, true],
  [{ status: 'availed' }, true],
  [{ status: 'availed_max' }, false],
  [{}, false],
])('checks the status and the issue date to find out whether a coupon is available: %j', (coupon, isAvailable) => {
  expect(isRedeemableAvailable(coupon)).toBe(isAvailable);
});

it('distinguishes invitations from other coupons, and joins the names of the coupons that are not archived', () => {
  const availableCoupon = { status: 'issued', shortname: 'Sample', name: 'Free sample' };
  const coupons = [
    { status: 'issued', coupontype: 'programinvite', name: 'Sensor' },
    availableCoupon,
    { status: 'archived', name: 'Old' },
    { status: 'expired' },
  ];
  expect(availableDefaultRedeemables(coupons)).toEqual([availableCoupon]);
  expect([hasAvailableProgramInvite(coupons), hasAvailableProgramInvite(null)]).toEqual([true, false]);
  expect(makeRedeemableText(coupons)).toBe('Sensor, Sample');
});

it('sorts coupons by status, and then by the date that is nearest to today', () => {
  const sortedCoupons = [
    { status: 'issued', expirydate: getDateInDays(2) },
    { status: 'issued', expirydate: getDateInDays(5) },
    { status: 'issued' },
    { status: 'availed', availmentdate: getDateInDays(-1), expirydate: getDateInDays(9) },
    { status: 'availed', availmentdate: getDateInDays(-7), expirydate: getDateInDays(1) },
    { status: 'expired' },
    { status: 'redeemed' },
  ];
  const reversedCoupons = [...sortedCoupons].reverse();
  expect([...sortedCoupons].sort(sortByNearestCoupons)).toEqual(sortedCoupons);
  expect(reversedCoupons.sort(sortByNearestCoupons)).toEqual(sortedCoupons);
});

it('formats the code to show at the pharmacy', () => {
  const couponWithoutDate = { availmentcode: '7', redemptioncode: 'R1' };
  const coupon = { ...couponWithoutDate, availmentdate: '2024-03-05T02:00:00Z' };
  expect(displayCombinedCode(coupon)).toBe('0007 0305 R1');
  expect(displayCombinedCode(couponWithoutDate)).toBe('');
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

it('ignores empty fields in the branch and the file of a coupon', () => {
  const branch = { id: 1, address: '5 Rizal St', area: '', province: 'Cebu', mobilenumbers: ['', '0917'] };
  expect(formatLocation(branch)).toBe('5 Rizal St, Cebu');
  expect(formatLocation({ address: 'No id' })).toBe('');
  expect(cleanBranchMobileNumbers(branch).mobilenumbers).toEqual(['0917']);
  const file = { uploadid: '', msg: 'Rx.pdf' };
  const chatMessage = { fileid: 'file1' };
  expect(fileDataMaker(file, chatMessage)).toMatchObject({ uploadid: 'file1', filename: 'Rx.pdf' });
});
