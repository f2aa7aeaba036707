import { control } from '@test/control';
import { signIn } from '@test/signIn';

import { store } from '@/core/store/store';

import { combineAndSortBills } from './combineAndSortBills';
import { getAccountBills, getBills, getBillsBatched } from './service';

const stored = () => store.getState().DoctorPatientsList;

it('stores the account’s bills, and keeps them when the next reply is no list', async () => {
  await signIn();
  await getAccountBills();
  await control.fault({ path: '/api/bills/account', status: 200, body: { result: 1 } });
  await expect(getAccountBills()).rejects.toBeDefined();

  expect(stored().allBills.data?.map(({ status, paymentStatus }) => [status, paymentStatus])).toEqual([
    ['unsettled', undefined],
    ['cleared', 'PAYMENT_SUCCESS'],
    ['void', 'VOIDED'],
    ['void', undefined],
  ]);
});

it('lists a booking fee among the bills only once it is paid', async () => {
  const { accountid } = await signIn();
  await control.post('/sample-consultations', { accountid });
  await getAccountBills();

  const fees = stored().allBills.data?.filter(({ chargeAmount }) => chargeAmount === 550);
  expect(new Set(fees?.map(({ paymentStatus }) => paymentStatus))).toEqual(new Set(['PAYMENT_SUCCESS', 'VOIDED']));
});

it('joins the bills of the records whose reads succeed, the latest first', async () => {
  const { own, daughters } = (await signIn()).records;
  const records = [daughters, { token: 'x', accesstoken: 'x' }, own];
  await getBillsBatched(records);

  const amounts = (excluded?: string[]) =>
    combineAndSortBills(records, stored().bills, excluded).map(({ chargeAmount }) => chargeAmount);
  expect(amounts()).toEqual([900, 700, 600, 450]);
  expect(amounts([own.token])).toEqual([700, 600]);
});

it.each([true, false])('hands over one record’s bills, and stores them: %s', async (shouldStore) => {
  const { own } = (await signIn()).records;
  const bills = await getBills(own, shouldStore);
  expect(bills).toHaveLength(2);
  expect(stored().bills[own.token]?.data).toEqual(shouldStore ? bills : undefined);
});
