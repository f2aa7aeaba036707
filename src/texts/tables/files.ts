/*
 * Wording for prescriptions, lab results, coupons and sample claims. Plain strings stand beside
 * rich texts, whose gaps are filled from the caller's string arguments.
 */
import { createRichText, stringArg } from '../rich';
import type { TextTable } from '../TextTable';

/**
 * The order of the strings matters: "Ana" and "Cruz" turn txt040 into "For Ana Cruz", with the
 * space coming from the table.
 */
export const files = {
  txt040: createRichText('Body5', 'For ', stringArg(0), ' ', stringArg(1)),
  txt041: 'Lab Test Results',
  txt053: 'Add to Claim Sample',
  txt060: 'View',
  txt155: '5% OFF Blood & Imaging Tests',
  txt195: 'Attached Prescription',
  txt222: 'Press To Get Coupon',
  txt247: 'Same-Day Delivery',
  txt251: 'Available nationwide except in Cebu',
  txt252: 'Available nationwide on Major drug stores',
  txt253: 'Press to View Coupon',
  txt272: 'Your order is already processing and can’t be cancelled.',
  txt293: 'Sorry, we’re unable to load the file. Please try again.',
  txt294: 'Reload File',
  txt305: 'Book Lab Test',
  txt339: createRichText(['Button2', 'white'], 'Claim Sample by ', stringArg(0)),
} satisfies TextTable;
