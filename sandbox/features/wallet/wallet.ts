/*
 * Keeps all vouchers of an account in one in-memory list, and serves them to the app as separate
 * lists of coupons and gift cards. Public offers, control requests and other features add vouchers
 * through `addVoucher`, which puts the newest first. `findVoucher` returns the stored object
 * rather than a copy, so a change to its state, such as a refund, shows up in later responses.
 */
import { httpError } from '../../errorResponses.ts';
import { SeededRandom } from '../../random.ts';
import { parseBody } from '../../requestBody.ts';
import type { Sandbox } from '../../sandbox.ts';
import { accountFeature } from '../accounts/accounts.ts';
import { samplePatientFeature } from '../samplePatients/samplePatients.ts';
import { createGiftCardFields, createSampleWallet, createVoucher, publicOffers, type VoucherOffer } from './samples.ts';
import { isGiftCard, serializeVoucher, type Voucher } from './Voucher.ts';

/**
 * Sent as `result` in an ordinary JSON response, so the app has to read this code and not the HTTP
 * status.
 */
const resultCodes = { success: 0, alreadyInWallet: 4, notFound: 5, notAvailable: 6, notRefundable: 9 };

/**
 * Turns " gift250 " into "GIFT250". `findVoucher` formats only the code it looks for, so stored
 * codes must already be in upper case.
 */
const formatCode = (code: unknown) => String(code).trim().toUpperCase();

/** Adds the endpoints for vouchers. A voucher is a coupon or a gift card. */
export function walletFeature(sandbox: Sandbox) {
  const { sessions, accountStore } = sandbox.getFeature(accountFeature);
  const getCurrentTime = () => sandbox.clock.now();
  const random = new SeededRandom('wallet');
  const vouchersByAccount = new Map<string, Voucher[]>();
  sandbox
    .getFeature(samplePatientFeature)
    .forEachFamily(({ account }) => vouchersByAccount.set(account.id, createSampleWallet(getCurrentTime())));

  // The fallback array isn't stored, so pushing to it would have no effect. New vouchers have to
  // go through `addVoucher`.
  const getVouchers = (accountid: string) => vouchersByAccount.get(accountid) ?? [];
  const findVoucher = (accountid: string, code: unknown) =>
    getVouchers(accountid).find((voucher) => voucher.code === formatCode(code));
  // The offer is spread after the generated code, so a public offer such as "LABS15" keeps its own
  // code, and an offer without one gets the generated code.
  const addVoucher = (accountid: string, offer: Omit<VoucherOffer, 'code'> & { code?: string }) => {
    const newVoucher = createVoucher({ code: random.createId(10).toUpperCase(), ...offer }, getCurrentTime());
    vouchersByAccount.set(accountid, [newVoucher, ...getVouchers(accountid)]);
    return newVoucher;
  };

  const api = sandbox.host('api').basePath('/api/wallet');
  for (const listName of ['coupons', 'giftcards'] as const) {
    const isGiftCardList = listName === 'giftcards';
    const isInList = ({ type }: VoucherOffer) => (type === 'gc') === isGiftCardList;
    // Expects a formatted code, because offers are compared exactly. A voucher in the wallet
    // blocks its code in any state, so a used offer can't be added again. Entering "GIFT250" in
    // the coupon list gives `notFound` if the wallet doesn't contain it, since it is a gift card.
    const addPublicOffer = (accountid: string, code: string) => {
      if (findVoucher(accountid, code)) return resultCodes.alreadyInWallet;
      const matchingOffer = publicOffers.find((offer) => offer.code === code && isInList(offer));
      if (!matchingOffer) return resultCodes.notFound;
      addVoucher(accountid, matchingOffer);
      return resultCodes.success;
    };
    api.get(`/${listName}`, (context) => {
      const { id: accountid } = sessions.requireAccount(context);
      const { offset = 0, limit = 10, redeem_code } = context.req.query();
      // Runs before the page is read, so that a voucher added by this request is already at the
      // top of the list.
      const result =
        redeem_code === undefined ? resultCodes.success : addPublicOffer(accountid, formatCode(redeem_code));
      const start = Number(offset);
      // Filters before slicing, so `offset` counts only vouchers of this list. A sample wallet has
      // 6 coupons and 4 gift cards, so offset 4 returns the last 2 coupons.
      const vouchersOfPage = getVouchers(accountid)
        .filter(isInList)
        .slice(start, start + Number(limit));
      const serializedPage = vouchersOfPage.map((voucher) => serializeVoucher(voucher, accountid, getCurrentTime()));
      return context.json({ result, [listName]: serializedPage });
    });
  }

  api.post('/giftcards/:code/refund', (context) => {
    const { id: accountid } = sessions.requireAccount(context);
    const giftCard = findVoucher(accountid, context.req.param('code'));
    if (!giftCard || !isGiftCard(giftCard)) return context.json({ result: resultCodes.notFound });
    // The state is checked before the payment method, so a redeemed gift card gives `notAvailable`
    // even if it wasn't bought. A second refund ends here too.
    if (giftCard.state !== 'available') return context.json({ result: resultCodes.notAvailable });
    if (!giftCard.paymentMethod) return context.json({ result: resultCodes.notRefundable });
    giftCard.state = 'refunded';
    giftCard.closedAt = getCurrentTime();
    return context.json({
      result: resultCodes.success,
      giftCard: serializeVoucher(giftCard, accountid, getCurrentTime()),
    });
  });

  // `createOffer` runs only after the account and the amount have been checked, so it can rely on
  // a number above 0.
  const addControlEndpoint = (
    path: string,
    description: string,
    createOffer: (pesos: number) => Omit<VoucherOffer, 'code'>,
  ) =>
    sandbox.control.post(path, description, async (context) => {
      const { pesos } = await parseBody(context);
      const account = accountStore.find(context.req.param('account') ?? '');
      if (!account) throw httpError(404, 'There is no such account.');
      if (typeof pesos !== 'number' || pesos <= 0) throw httpError(400, 'The pesos must be a number above 0.');
      const { code } = addVoucher(account.id, createOffer(pesos));
      return context.json({ code });
    });
  addControlEndpoint(
    '/wallets/:account/coupons',
    'Gives the account a coupon for this number of `pesos`.',
    (pesos) => ({
      name: 'Thank-you Coupon',
      type: 'discount',
      fixedValue: pesos,
    }),
  );
  // The payment method makes these gift cards refundable, unlike those from loyalty points.
  addControlEndpoint(
    '/wallets/:account/giftcards',
    'Gives the account a gift card for this number of `pesos`.',
    (pesos) => ({ ...createGiftCardFields(pesos), paymentMethod: 'GCASH' }),
  );
  sandbox.control.addSection('Wallet', ({ account }) => [
    { text: `Codes to enter in the app: ${publicOffers.map(({ code }) => code).join(', ')}` },
    {
      text: 'A coupon',
      buttons: [{ label: 'Give', postPath: `/wallets/${account.id}/coupons`, editableFields: { pesos: 100 } }],
    },
    {
      text: 'A gift card',
      buttons: [{ label: 'Give', postPath: `/wallets/${account.id}/giftcards`, editableFields: { pesos: 500 } }],
    },
  ]);

  return { findVoucher, addVoucher };
}
