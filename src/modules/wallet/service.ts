import { logCrash } from '@/core/logging/logging';
import { createReadGuard } from '@/core/reading/createReadGuard';
import { retryOnOutage } from '@/core/reading/retry';
import { query } from '@/core/requests/path';
import { isOutage } from '@/core/requests/RequestFailure';
import { _get, _post } from '@/core/requests/requests';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';

import { GiftCardStatuses, STATUS_CODES } from './constants';
import { ENDPOINTS } from './endpoints';
import { refundResponseSchema, type WalletRedeemable, walletPageResponseSchema } from './schemas';
import { Wallet } from './walletSlice';

const pageSize = 10;

/** `sync` repeats a fetch whose response is older than the last write. */
const walletLists = {
  coupons: { path: ENDPOINTS.allCoupons, createSetAction: Wallet.setCoupons, sync: createReadGuard() },
  giftcards: { path: ENDPOINTS.allGiftCards, createSetAction: Wallet.setGiftCards, sync: createReadGuard() },
};
type ListName = keyof typeof walletLists;

/** The wallet responded with an error result. Such errors are not logged as crashes. */
class WalletResultError extends Error {}

type CallOptions = { functionName: string; errorMessage: string };

/** Runs the task. Logs a failure and throws an error with the given message instead. */
async function callWallet<Result>({ functionName, errorMessage }: CallOptions, task: () => Promise<Result>) {
  try {
    return await task();
  } catch (error) {
    if (!(error instanceof WalletResultError)) logCrash(`WalletService/${functionName}`, errorMessage)(error);
    throw new Error(errorMessage, { cause: error });
  }
}

/** Fetches one page of a list. With a `redeem_code`, the back end first adds that code to the wallet. */
async function fetchPage(listName: ListName, offset: number, redeem_code?: string) {
  const url = walletLists[listName].path + query({ offset, limit: pageSize, redeem_code });
  const response = await _get(url);
  const { result, [listName]: items } = parseAs(walletPageResponseSchema)(response);
  if (result === STATUS_CODES.APIError) {
    if (redeem_code === undefined) throw new WalletResultError();
    return { result };
  }
  if (items) return { result, items };

  // A successful response without a list is an empty page, but it must not clear a list that has items in the store.
  const isFirstPageOfKnownList = offset === 0 && store.getState().Wallet[listName].length > 0;
  const isEmptyPage = result === STATUS_CODES.Successful && !isFirstPageOfKnownList;
  return { result, items: isEmptyPage ? [] : undefined };
}

/** Appends the other items whose code is not in the list yet. */
function mergeItems(items: WalletRedeemable[], otherItems: WalletRedeemable[]): WalletRedeemable[] {
  const codes = items.map(({ redeem_code }) => redeem_code);
  return [...items, ...otherItems.filter(({ redeem_code }) => !codes.includes(redeem_code))];
}

/** Fetches pages until one is incomplete or has no new items. Returns the items of all pages. */
async function fetchRemainingPages(listName: ListName, firstPage: WalletRedeemable[]): Promise<WalletRedeemable[]> {
  let allItems = firstPage;
  let hasNextPage = firstPage.length >= pageSize;
  for (let offset = pageSize; hasNextPage; offset += pageSize) {
    const { items } = await fetchPage(listName, offset);
    if (!items) throw new Error('A page came without its list');
    const previousCount = allItems.length;
    allItems = mergeItems(allItems, items);
    hasNextPage = items.length >= pageSize && allItems.length > previousCount;
  }
  return allItems;
}

async function fetchAllPages(listName: ListName): Promise<WalletRedeemable[]> {
  const { result, items } = await fetchPage(listName, 0);
  if (!items && result === STATUS_CODES.WalletNotFound) return [];
  if (!items) throw new Error('A page came without its list');
  return fetchRemainingPages(listName, items);
}

/** Fetches the whole list and saves it in the store. */
async function refreshList(listName: ListName): Promise<WalletRedeemable[]> {
  const { createSetAction, sync } = walletLists[listName];
  const items = await sync.read(() => fetchAllPages(listName));
  store.dispatch(createSetAction(items));
  return items;
}

/** After an outage the write may have succeeded, so the list is fetched again until a response arrives. */
function handleFailedWrite(listName: ListName, error: unknown): never {
  if (isOutage(error)) retryOnOutage(() => refreshList(listName)).catch(() => {});
  throw error;
}

/** Adds a code to the wallet. Returns the `result` of the response, one of `STATUS_CODES`, for the caller to handle. */
async function addCode(listName: ListName, code: string) {
  const { createSetAction, sync } = walletLists[listName];
  const sendCode = () => fetchPage(listName, 0, code).finally(sync.invalidate);
  const findAddedItem = async () => {
    const allItems = await refreshList(listName);
    const isAdded = allItems.some(({ redeem_code }) => redeem_code === code);
    return isAdded ? { result: STATUS_CODES.Successful, items: undefined } : undefined;
  };
  const { result, items } = await verifyOnFailure(sendCode, findAddedItem).catch((error) =>
    handleFailedWrite(listName, error),
  );
  if (items) {
    // The code has been added, even if fetching the remaining pages fails.
    const allItems = await fetchRemainingPages(listName, items).catch(() =>
      mergeItems(items, store.getState().Wallet[listName]),
    );
    store.dispatch(createSetAction(allItems));
  }
  return result;
}

export const codeCheckFailedText = 'This code could not be checked. Please try again.';

export const addCouponToWallet = (code: string) =>
  callWallet({ functionName: 'addCouponToWallet', errorMessage: codeCheckFailedText }, () => addCode('coupons', code));

export const addGiftCardToWallet = (code: string) =>
  callWallet({ functionName: 'addGiftCardToWallet', errorMessage: codeCheckFailedText }, () =>
    addCode('giftcards', code),
  );

export const getAllCoupons = () =>
  callWallet({ functionName: 'getAllCoupons', errorMessage: 'Could not fetch coupons. Please try again.' }, () =>
    refreshList('coupons'),
  );

export const getAllGiftCards = () =>
  callWallet({ functionName: 'getAllGiftCards', errorMessage: 'Could not fetch gift cards. Please try again.' }, () =>
    refreshList('giftcards'),
  );

async function findRefundedGiftCard(code: string) {
  const giftCards = await refreshList('giftcards');
  const giftCard = giftCards.find(({ redeem_code }) => redeem_code === code);
  return giftCard?.status === GiftCardStatuses.Refunded ? { giftCard } : undefined;
}

async function refundGiftCard(code: string): Promise<WalletRedeemable | undefined> {
  // Anyone who knows the code can spend the gift card, so logs get a URL without it.
  const reportedURL = ENDPOINTS.refundRequest('CODE');
  const request = _post(ENDPOINTS.refundRequest(code), null, undefined, { reportedURL, timeoutSeconds: 60 })
    .finally(walletLists.giftcards.sync.invalidate)
    .then(parseAs(refundResponseSchema));
  const { giftCard: refundedCard } = await verifyOnFailure<{ giftCard?: WalletRedeemable }>(
    request,
    () => findRefundedGiftCard(code),
    'any failure',
  ).catch((error) => handleFailedWrite('giftcards', error));

  // Update the store now: if the next fetch fails, the card must not look usable.
  const giftCards = store.getState().Wallet.giftcards.map((card) => {
    if (card.redeem_code !== code) return card;
    return refundedCard ?? { ...card, status: GiftCardStatuses.Refunded };
  });
  store.dispatch(Wallet.setGiftCards(giftCards));
  return refundedCard;
}

/** Returns the refunded gift card, if the response contains it. */
export const refundRequest = (code: string) =>
  callWallet(
    { functionName: 'walletRefundRequest', errorMessage: 'Could not request for refund. Please try again.' },
    () => refundGiftCard(code),
  );
