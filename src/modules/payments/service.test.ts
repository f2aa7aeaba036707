import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import axios from 'axios';

import { appConfig } from '@/core/config';
import { getAllGiftCards } from '@/modules/wallet/service';

import { PaymentMethods } from './paymentMethods';
import {
  applyRedeemable,
  getCheckoutTransaction,
  getPaymentPageURL,
  payForTransaction,
  removeRedeemable,
  settleBill,
} from './service';

let billId: string;
beforeEach(async () => {
  const { records } = await signIn();
  ({ id: billId } = await sandbox.post<{ id: string }>(`/records/${records.own.token}/bills`, { pesos: 800 }));
  await sandbox.delete('/calls');
});

const getNewAmount = async (billChange: ReturnType<typeof applyRedeemable>) => {
  const { data: transaction } = await billChange;
  return transaction.total_amount?.value;
};

it('returns the new amount after each change, and settles a bill only if nothing is left to pay', async () => {
  expect(await getNewAmount(applyRedeemable(billId, 'CONSULT100'))).toBe(700);
  await expect(settleBill(billId, false)).rejects.toThrow('Unable to settle bill. Please try again later.');
  await expect(settleBill(billId, true, [{ redeem_code: 'CONSULT100' }])).rejects.toThrow();
  expect(await getNewAmount(applyRedeemable(billId, 'GC7K2M1000'))).toBe(0);
  expect(await getNewAmount(removeRedeemable(billId, 'CONSULT100'))).toBe(0);
  await settleBill(billId, false);

  expect(await getCheckoutTransaction(billId)).toMatchObject({
    status: 'cleared',
    original_total_amount: { value: 800 },
    redemption_codes: [{ redeem_code: 'GC7K2M1000', applied_discount_amount: 800 }],
  });
  const credentials = (await sandbox.getRequests('/api/')).map(({ authorization }) => authorization);
  expect(new Set(credentials)).toEqual(new Set([undefined]));
  expect((await getAllGiftCards())[0]).toMatchObject({ status: 'redeemed' });
});

it.each([
  ['CONSULT100', 'This coupon has already been applied.'],
  ['SUMMER10', 'This coupon has expired already.'],
  ['MEDS75', 'This coupon cannot be redeemed.'],
  ['NOBODYS', 'Error adding coupon. Please try again.'],
])('throws an error with the reason if the code %s is rejected', async (code, errorMessage) => {
  await applyRedeemable(billId, 'CONSULT100');
  await expect(applyRedeemable(billId, code)).rejects.toThrow(errorMessage);
});

it.each([
  ['CARD', 'Card'],
  ['GCASH', 'GCash'],
  ['GRABPAY', 'GrabPay'],
  ['DRAGONPAY', 'DragonPay'],
  ['BDO_EPAY', 'BDO'],
] as const)('returns the URL of the payment page for %s', async (key, methodName) => {
  const url = getPaymentPageURL(await payForTransaction(PaymentMethods[key], billId), billId);
  expect((await axios.get(url)).data).toContain(`<b>${methodName}</b>`);
});

it('returns the status code of a closed bill, and creates the page URL of a special payment method', async () => {
  await sandbox.post(`/payments/${billId}/cancel`);
  const response = await payForTransaction(PaymentMethods.Special, billId, 'Pay / Later');
  expect([response.status_code, getPaymentPageURL(response, billId)]).toEqual([2, '']);
  expect(getPaymentPageURL({ data: { gateway: 'brv_payment_gateway_special', ref_no: 'R1' } }, 'B1')).toBe(
    `${appConfig.paymentGateway}specialpayment/B1/R1`,
  );
});

it.each([
  [{ status: 200, body: { status_code: 0 } }, () => getCheckoutTransaction(billId), 'Could not get transaction.'],
  [{ status: 200, body: { status_code: 0 } }, () => applyRedeemable(billId, 'A'), 'Could not apply redeemable.'],
  [{ status: 502, body: { status_code: 16 } }, () => removeRedeemable(billId, 'A'), 'Could not remove redeemable.'],
  [{ status: 500 }, () => payForTransaction(PaymentMethods.CARD, billId), 'Could not initiate payment.'],
])('throws an error with a message for the patient after the response %j', async (fault, sendRequest, errorMessage) => {
  await sandbox.addFault({ host: 'pay', ...fault });
  await expect(sendRequest()).rejects.toThrow(`${errorMessage} Please try again.`);
});
