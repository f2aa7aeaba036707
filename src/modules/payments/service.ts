import { appConfig } from '@/core/config';
import { logCrash } from '@/core/logging/logging';
import type { RequestFailure } from '@/core/requests/RequestFailure';
import { _get, _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';

import { StatusCodes, StatusMessages } from './constants';
import { ENDPOINTS } from './endpoints';
import { type PaymentMethod, PaymentMethodKeys } from './paymentMethods';
import {
  type PaymentStart,
  paymentStartResponseSchema,
  settledResponseSchema,
  statusResponseSchema,
  transactionResponseSchema,
} from './schemas';

const cannotStart = 'Could not initiate payment. Please try again.';
const specialGateway = 'brv_payment_gateway_special';

const withKey = { headers: { apikey: appConfig.paymentAPIKey } };
const post = (path: string, body?: unknown, timeoutSeconds?: number) =>
  _post(appConfig.paymentGateway + path, null, body, { ...withKey, timeoutSeconds });
/** Waits as long as the gateway may take: what it changes late has changed all the same. */
const change = (path: string, body?: unknown) => post(path, body, 60);

/** Whatever goes wrong goes into a crash report, and reaches the caller as an error with a text for the patient. */
async function ask<Value>(tag: string, textFor: (failure: RequestFailure) => string, work: () => Promise<Value>) {
  try {
    return await work();
  } catch (failure) {
    const text = textFor(failure as RequestFailure);
    logCrash(tag, text)(failure);
    throw new Error(text, { cause: failure });
  }
}

/** The gateway's reason where it has answered with one. */
function refusalIn({ status, data }: RequestFailure): string | undefined {
  const code = status === 200 ? statusResponseSchema(data)?.status_code : undefined;
  return code === undefined || code === StatusCodes.Success ? undefined : (StatusMessages[code] ?? '');
}

const refusalOr = (otherwise: string) => (failure: RequestFailure) => refusalIn(failure) ?? otherwise;

/** The same of what a call here has rejected with. */
export const getRefusalMessage = ({ cause }: Error) => refusalIn(cause as RequestFailure);

export const getCheckoutTransaction = (bill: string) =>
  ask(
    'checkout_getCheckoutTransaction',
    () => 'Could not get transaction. Please try again.',
    async () => {
      const reply = await _get(appConfig.paymentGateway + ENDPOINTS.checkout(bill), null, withKey);
      return parseAs(transactionResponseSchema)(reply).data;
    },
  );

/** Gives the gateway's answer whatever its `status_code`: the caller judges that. */
export async function payForTransaction(method: PaymentMethod, bill: string, specialName = ''): Promise<PaymentStart> {
  const start = startOf(method, bill, specialName);
  if (!start) throw new Error(cannotStart);
  return ask(
    'checkout_payForTransaction',
    () => cannotStart,
    () => start().then(parseAs(paymentStartResponseSchema)),
  );
}

function startOf({ key, xenditOtherEWallets, xenditDirectDebit }: PaymentMethod, bill: string, specialName: string) {
  const { Special, Card, DragonPay, GCash } = PaymentMethodKeys;
  if (key === Special) return () => post(ENDPOINTS.specialPaymentMethod(bill, specialName), {});
  if (key === Card) return () => post(ENDPOINTS.paymaya(bill), {});
  if (key === DragonPay) return () => post(ENDPOINTS.dragonpay(bill), {});
  if (key === GCash || xenditOtherEWallets) return () => post(ENDPOINTS.eWallet(bill), { channel_code: key });
  if (xenditDirectDebit) return () => post(ENDPOINTS.directDebit(bill), { channel_code: key });
  return undefined;
}

/** The page on which a payment that has started is made; empty where the gateway names none. */
export function paymentPageOf({ checkout_url = '', data }: PaymentStart, bill: string): string {
  if (data?.gateway !== specialGateway) return checkout_url;
  return data.ref_no ? appConfig.paymentGateway + ENDPOINTS.specialPaymentPage(bill, data.ref_no) : '';
}

/** The reply's `data` is the transaction with its new sums. */
export const applyRedeemable = (bill: string, code: string) =>
  ask('transaction_applyCoupon', refusalOr('Could not apply redeemable. Please try again.'), () =>
    change(ENDPOINTS.applyCoupon(bill), [code]).then(parseAs(transactionResponseSchema)),
  );

export const removeRedeemable = (bill: string, code: string) =>
  ask('transaction_removeCoupon', refusalOr('Could not remove redeemable. Please try again.'), () =>
    change(ENDPOINTS.removeCoupon(bill), [code]).then(parseAs(transactionResponseSchema)),
  );

/** Closes a bill that needs no payment: by a bypass coupon, or since nothing is left of it. */
export const settleBill = (bill: string, isBypass: boolean, redeemables: { redeem_code: string }[] = []) =>
  ask('transactionSettleBill', refusalOr('Could not settle bill. Please try again.'), () => {
    const codes = redeemables.map(({ redeem_code }) => redeem_code);
    const request = isBypass
      ? change(ENDPOINTS.settleByBypass(bill), codes)
      : change(ENDPOINTS.settledDiscountToZero(bill));
    return request.then(parseAs(settledResponseSchema));
  });
