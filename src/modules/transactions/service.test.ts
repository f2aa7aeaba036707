import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';

import { store } from '@/core/store/store';

import { combineAndSortBills } from './combineAndSortBills';
import { getAccountBills, getBills, getBillsBatched } from './service';

const getStoredBills = () => store.getState().DoctorPatientsList;

it('stores the bills of the account, and keeps them if the next response is invalid', async () => {
  await signIn();
  await getAccountBills();
  await sandbox.addFault({ path: '/api/bills/account', status: 200, body: { result: 1 } });
  await expect(getAccountBills()).rejects.toBeDefined();

  const { allBills } = getStoredBills();
  expect(allBills.data?.map(({ status, paymentStatus }) => [status, paymentStatus])).toEqual([
    ['unsettled', undefined],
    ['cleared', 'PAYMENT_SUCCESS'],
    ['void', 'VOIDED'],
    ['void', undefined],
  ]);
});

it('only returns booking fees that have been paid', async () => {
  const { accountid } = await signIn();
  await sandbox.post('/sample-consultations', { accountid });
  await getAccountBills();

  const bookingFees = getStoredBills().allBills.data?.filter(({ chargeAmount }) => chargeAmount === 550);
  const paymentStatuses = new Set(bookingFees?.map(({ paymentStatus }) => paymentStatus));
  expect(paymentStatuses).toEqual(new Set(['PAYMENT_SUCCESS', 'VOIDED']));
});

it('combines the bills of several patient records, newest first, even if the request for one record fails', async () => {
  const { own, daughters } = (await signIn()).records;
  const unknownRecord = { token: 'x', accesstoken: 'x' };
  const patientRecords = [daughters, unknownRecord, own];
  await getBillsBatched(patientRecords);

  const { bills } = getStoredBills();
  const getAmounts = (excludedTokens?: string[]) =>
    combineAndSortBills(patientRecords, bills, excludedTokens).map(({ chargeAmount }) => chargeAmount);
  expect(getAmounts()).toEqual([900, 700, 600, 450]);
  expect(getAmounts([own.token])).toEqual([700, 600]);
});

it.each([true, false])(
  'returns the bills of one patient record, and stores them only if asked to: %s',
  async (shouldStore) => {
    const { own } = (await signIn()).records;
    const bills = await getBills(own, shouldStore);
    expect(bills).toHaveLength(2);
    expect(getStoredBills().bills[own.token]?.data).toEqual(shouldStore ? bills : undefined);
  },
);
