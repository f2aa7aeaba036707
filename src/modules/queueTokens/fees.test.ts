/*
 * Checks the sums of a clinic's and a booking's fees, including missing ones.
 */
import { computeBookingFees, serviceFeesByType } from './fees';

/**
 * Has no virtual service fee, which counts as 0 online: 300 + 0 = 300. On site, the sum is 500 +
 * 50 = 550.
 */
const clinic = { bookingfee: 500, servicefee: 50, virtualbookingfee: 300 };

it.each([
  [false, { bookingfee: 500, servicefee: 50 }, 550],
  [true, { bookingfee: 300, servicefee: undefined }, 300],
])('adds up the fees of a clinic (online: %s)', (isVirtual, finalFees, totalFee) => {
  expect(serviceFeesByType(clinic, isVirtual)).toEqual({ finalFees, totalFee });
});

it('adds up the fees of a booking', () => {
  expect(computeBookingFees({ fee: 1200, servicecharge: 50 }).totalFee).toBe(1250);
  expect(computeBookingFees()).toEqual({ fees: {}, totalFee: 0 });
});
