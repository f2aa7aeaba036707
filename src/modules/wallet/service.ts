import { logCrash } from '@/core/logging/logging';
import { inStep } from '@/core/reading/inStep';
import { untilItComes } from '@/core/reading/untilItComes';
import { readAs } from '@/core/replies/readAs';
import { orFound } from '@/core/requests/orFound';
import { query } from '@/core/requests/path';
import { isOutage } from '@/core/requests/RequestFailure';
import { _get, _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';

import { GiftCardStatuses, STATUS_CODES } from './constants';
import { ENDPOINTS } from './endpoints';
import { refundReply, type WalletRedeemable, walletPageReply } from './replies';
import { Wallet } from './walletSlice';

const limit = 10;

const lists = {
  coupons: { path: ENDPOINTS.allCoupons, keep: Wallet.setCoupons, ...inStep() },
  giftcards: { path: ENDPOINTS.allGiftCards, keep: Wallet.setGiftCards, ...inStep() },
};
type List = keyof typeof lists;

/** The wallet's own "no", which is no matter for a crash report. */
class Refused extends Error {}

/** Whatever goes wrong reaches the caller as an error with this text. */
async function ask<Value>(call: string, text: string, work: () => Promise<Value>): Promise<Value> {
  try {
    return await work();
  } catch (failure) {
    if (!(failure instanceof Refused)) logCrash(`WalletService/${call}`, text)(failure);
    throw new Error(text, { cause: failure });
  }
}

async function readPage(list: List, offset: number, redeem_code?: string) {
  const reply = await _get(lists[list].path + query({ offset, limit, redeem_code }));
  const { result, [list]: given } = readAs(walletPageReply)(reply);
  // Without a list there is nothing more. What the patient is known to have isn't given up for that.
  const isEnd = result === STATUS_CODES.Successful && (offset > 0 || !store.getState().Wallet[list].length);
  const items = given ?? (isEnd ? [] : undefined);
  if (result !== STATUS_CODES.APIError) return { result, items };
  if (redeem_code === undefined) throw new Refused();
  return { result };
}

const joined = (first: WalletRedeemable[], further: WalletRedeemable[]) => [
  ...first,
  ...further.filter((item) => !first.some(({ redeem_code }) => redeem_code === item.redeem_code)),
];

/** Reads on until a page is short, or brings nothing new. */
async function withFurtherPages(list: List, firstPage: WalletRedeemable[]): Promise<WalletRedeemable[]> {
  let all = firstPage;
  for (let offset = limit, goesOn = firstPage.length >= limit; goesOn; offset += limit) {
    const { items } = await readPage(list, offset);
    if (!items) throw new Error('A page came without its list');
    const before = all.length;
    all = joined(all, items);
    goesOn = items.length >= limit && all.length > before;
  }
  return all;
}

async function readAll(list: List): Promise<WalletRedeemable[]> {
  const { result, items } = await readPage(list, 0);
  if (!items && result === STATUS_CODES.WalletNotFound) return [];
  if (!items) throw new Error('A page came without its list');
  return withFurtherPages(list, items);
}

async function getAll(list: List): Promise<WalletRedeemable[]> {
  const all = await lists[list].read(() => readAll(list));
  store.dispatch(lists[list].keep(all));
  return all;
}

/** For a change of the list. While nobody can tell whether it was done, the list is read until it comes. */
const followUp = (list: List) => (failure: unknown) => {
  if (isOutage(failure)) untilItComes(() => getAll(list)).catch(() => {});
  throw failure;
};

async function add(list: List, code: string) {
  const findAdded = async () => {
    const isThere = (await getAll(list)).some(({ redeem_code }) => redeem_code === code);
    return isThere ? { result: STATUS_CODES.Successful, items: undefined } : undefined;
  };
  const send = () => readPage(list, 0, code).finally(lists[list].noteChange);
  const { result, items } = await orFound(send, findAdded).catch(followUp(list));
  if (items) {
    // The code is in the wallet by now, whatever becomes of the other pages.
    const all = await withFurtherPages(list, items).catch(() => joined(items, store.getState().Wallet[list]));
    store.dispatch(lists[list].keep(all));
  }
  return result;
}

export const uncheckedCode = 'This code could not be checked. Please try again.';

/** Both give the reply's result, of `STATUS_CODES`, for the caller to judge. */
export const addCouponToWallet = (code: string) => ask('addCouponToWallet', uncheckedCode, () => add('coupons', code));
export const addGiftCardToWallet = (code: string) =>
  ask('addGiftCardToWallet', uncheckedCode, () => add('giftcards', code));

export const getAllCoupons = () =>
  ask('getAllCoupons', 'Could not fetch coupons. Please try again.', () => getAll('coupons'));

export const getAllGiftCards = () =>
  ask('getAllGiftCards', 'Could not fetch gift cards. Please try again.', () => getAll('giftcards'));

async function findRefunded(code: string) {
  const giftCard = (await getAll('giftcards')).find(({ redeem_code }) => redeem_code === code);
  return giftCard?.status === GiftCardStatuses.Refunded ? { giftCard } : undefined;
}

/** Gives the refunded gift card. */
export const refundRequest = (code: string) =>
  ask('walletRefundRequest', 'Could not request for refund. Please try again.', async () => {
    // The code is as good as money.
    const reportedURL = ENDPOINTS.refundRequest('CODE');
    const request = _post(ENDPOINTS.refundRequest(code), null, undefined, { reportedURL, timeoutSeconds: 60 });
    const { giftCard } = await orFound<{ giftCard?: WalletRedeemable }>(
      request.finally(lists.giftcards.noteChange).then(readAs(refundReply)),
      () => findRefunded(code),
      'any failure',
    ).catch(followUp('giftcards'));
    // It must not look usable any more, whatever becomes of the list's next load.
    const refunded = (card: WalletRedeemable) => giftCard ?? { ...card, status: GiftCardStatuses.Refunded };
    const cards = store.getState().Wallet.giftcards.map((card) => (card.redeem_code === code ? refunded(card) : card));
    store.dispatch(Wallet.setGiftCards(cards));
    return giftCard;
  });
