import { control } from '@test/control';
import { signIn } from '@test/signIn';
import axios from 'axios';

import { appConfig } from '@/core/config';
import { getAllGiftCards } from '@/modules/wallet/service';

import { PaymentMethods } from './paymentMethods';
import {
  applyRedeemable,
  getCheckoutTransaction,
  payForTransaction,
  paymentPageOf,
  removeRedeemable,
  settleBill,
} from './service';

let bill: string;
beforeEach(async () => {
  const { records } = await signIn();
  ({ id: bill } = await control.post<{ id: string }>(`/records/${records.own.token}/bills`, { pesos: 800 }));
  await control.delete('/calls');
});

const due = async (change: ReturnType<typeof applyRedeemable>) => (await change).data.total_amount?.value;

it('changes the sum as the gateway says, and settles only a bill of which nothing is left', async () => {
  expect(await due(applyRedeemable(bill, 'CONSULT100'))).toBe(700);
  await expect(settleBill(bill, false)).rejects.toThrow('Unable to settle bill. Please try again later.');
  await expect(settleBill(bill, true, [{ redeem_code: 'CONSULT100' }])).rejects.toThrow();
  expect(await due(applyRedeemable(bill, 'GC7K2M1000'))).toBe(0);
  expect(await due(removeRedeemable(bill, 'CONSULT100'))).toBe(0);
  await settleBill(bill, false);

  expect(await getCheckoutTransaction(bill)).toMatchObject({
    status: 'cleared',
    original_total_amount: { value: 800 },
    redemption_codes: [{ redeem_code: 'GC7K2M1000', applied_discount_amount: 800 }],
  });
  const credentials = (await control.calls('/api/')).map(({ authorization }) => authorization);
  expect(new Set(credentials)).toEqual(new Set([undefined]));
  expect((await getAllGiftCards())[0]).toMatchObject({ status: 'redeemed' });
});

it.each([
  ['CONSULT100', 'This coupon has already been applied.'],
  ['SUMMER10', 'This coupon has expired already.'],
  ['MEDS75', 'This coupon cannot be redeemed.'],
  ['NOBODYS', 'Error adding coupon. Please try again.'],
])('tells why %s is refused', async (code, text) => {
  await applyRedeemable(bill, 'CONSULT100');
  await expect(applyRedeemable(bill, code)).rejects.toThrow(text);
});

it.each([
  ['CARD', 'Card'],
  ['GCASH', 'GCash'],
  ['GRABPAY', 'GrabPay'],
  ['DRAGONPAY', 'DragonPay'],
  ['BDO_EPAY', 'BDO'],
] as const)('leads to the page on which one pays with %s', async (key, name) => {
  const page = paymentPageOf(await payForTransaction(PaymentMethods[key], bill), bill);
  expect((await axios.get(page)).data).toContain(`<b>${name}</b>`);
});

it('hands on that a bill is closed, and makes the address of a special method’s page', async () => {
  await control.post(`/payments/${bill}/cancel`);
  const start = await payForTransaction(PaymentMethods.Special, bill, 'Pay / Later');
  expect([start.status_code, paymentPageOf(start, bill)]).toEqual([2, '']);
  expect(paymentPageOf({ data: { gateway: 'brv_payment_gateway_special', ref_no: 'R1' } }, 'B1')).toBe(
    `${appConfig.paymentGateway}specialpayment/B1/R1`,
  );
});

it.each([
  [{ status: 200, body: { status_code: 0 } }, () => getCheckoutTransaction(bill), 'Could not get transaction.'],
  [{ status: 200, body: { status_code: 0 } }, () => applyRedeemable(bill, 'A'), 'Could not apply redeemable.'],
  [{ status: 502, body: { status_code: 16 } }, () => removeRedeemable(bill, 'A'), 'Could not remove redeemable.'],
  [{ status: 500 }, () => payForTransaction(PaymentMethods.CARD, bill), 'Could not initiate payment.'],
])('fails on %j', async (fault, call, text) => {
  await control.fault({ host: 'pay', ...fault });
  await expect(call()).rejects.toThrow(`${text} Please try again.`);
});
