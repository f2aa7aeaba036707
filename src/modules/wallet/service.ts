import { logCrash } from '@/core/logging/logging';
import { createFreshFetcher } from '@/core/reading/createFreshFetcher';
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

type PostOptions = {
  body?: object;
  /** Replaces the URL in crash reports if the URL contains a secret. */
  urlInCrashReports?: string;
};

export const postWithLongTimeout = (url: string, { body, urlInCrashReports }: PostOptions = {}) =>
  _post(url, undefined, body, { timeoutSeconds: 60, urlInCrashReports });

const pageSize = 10;

/**
 * Each list has a fetcher. After a change of the list, `repeatPendingFetches` repeats the fetches that are in flight,
 * because their responses can be outdated.
 */
const walletLists = {
  coupons: { path: ENDPOINTS.allCoupons, setItems: Wallet.setCoupons, listFetcher: createFreshFetcher() },
  giftcards: { path: ENDPOINTS.allGiftCards, setItems: Wallet.setGiftCards, listFetcher: createFreshFetcher() },
};
type ListName = keyof typeof walletLists;

/** The back end has answered with an error code. The app sends no crash reports for such errors. */
class WalletResultError extends Error {}

type WalletTask<Result> = {
  /** Identifies the task in crash reports. */
  functionName: string;
  /** Shown to the patient if the task fails. */
  errorMessage: string;
  run: () => Promise<Result>;
};

/**
 * After a failure, throws an error with the task's `errorMessage`. Sends a crash report, except for a
 * `WalletResultError`.
 */
async function runWalletTask<Result>({ functionName, errorMessage, run }: WalletTask<Result>): Promise<Result> {
  try {
    return await run();
  } catch (error) {
    const shouldReport = !(error instanceof WalletResultError);
    if (shouldReport) logCrash(`WalletService/${functionName}`, errorMessage)(error);
    throw new Error(errorMessage, { cause: error });
  }
}

type PageOptions = {
  /** The number of items before this page. */
  offset: number;
  /** A code that the back end adds to the wallet before it returns the page. */
  newCode?: string;
};

type Page = {
  /** One of `STATUS_CODES`. */
  result?: number;
  /** Missing if the response has no usable list. */
  items?: WalletRedeemable[];
};

async function fetchPage(listName: ListName, { offset, newCode }: PageOptions): Promise<Page> {
  const url = walletLists[listName].path + query({ offset, limit: pageSize, redeem_code: newCode });
  const response = await _get(url);
  const page = parseAs(walletPageResponseSchema)(response);
  const { result } = page;
  const items = page[listName];
  if (result === STATUS_CODES.APIError) {
    // The back end has rejected the new code. Return the result, so that the screen shows a message.
    const isAddingCode = newCode !== undefined;
    if (!isAddingCode) throw new WalletResultError();
    return { result };
  }
  if (items) return { result, items };

  if (result !== STATUS_CODES.Successful) return { result };
  // A successful response without a list means an empty page. But an empty first page would delete all items from the
  // store, so don't trust it if the store has items.
  const hasStoredItems = store.getState().Wallet[listName].length > 0;
  const wouldDeleteItems = offset === 0 && hasStoredItems;
  return wouldDeleteItems ? { result } : { result, items: [] };
}

/** Adds the items of the second list to the first one, except those that the first list already contains. */
function mergeItems(items: WalletRedeemable[], otherItems: WalletRedeemable[]): WalletRedeemable[] {
  const codes = items.map(({ redeem_code }) => redeem_code);
  const missingItems = otherItems.filter(({ redeem_code }) => !codes.includes(redeem_code));
  return [...items, ...missingItems];
}

/** Fetches the pages after the first one. Returns the items of all pages, including the first one. */
async function fetchRemainingPages(listName: ListName, firstPage: WalletRedeemable[]): Promise<WalletRedeemable[]> {
  let allItems = firstPage;
  let hasNextPage = firstPage.length >= pageSize;
  for (let offset = pageSize; hasNextPage; offset += pageSize) {
    const { items: nextPage } = await fetchPage(listName, { offset });
    if (!nextPage) throw new Error('A page came without its list');
    const previousCount = allItems.length;
    allItems = mergeItems(allItems, nextPage);
    // Stop at a page without new items, to avoid an endless loop.
    const hasNewItems = allItems.length > previousCount;
    hasNextPage = hasNewItems && nextPage.length >= pageSize;
  }
  return allItems;
}

async function fetchAllPages(listName: ListName): Promise<WalletRedeemable[]> {
  const { result, items: firstPage } = await fetchPage(listName, { offset: 0 });
  if (firstPage) return fetchRemainingPages(listName, firstPage);
  // A patient without a wallet has no items.
  if (result === STATUS_CODES.WalletNotFound) return [];
  throw new Error('A page came without its list');
}

async function refreshList(listName: ListName): Promise<WalletRedeemable[]> {
  const { setItems, listFetcher } = walletLists[listName];
  const items = await listFetcher.fetchFresh(() => fetchAllPages(listName));
  store.dispatch(setItems(items));
  return items;
}

/**
 * Call this after a failed write to a list. If the reason is an outage, the back end may have saved the change, so the
 * list is fetched again.
 */
function refreshAndRethrow(listName: ListName, error: unknown): never {
  if (isOutage(error)) retryOnOutage(() => refreshList(listName)).catch(() => {});
  throw error;
}

/** Refreshes the list. If the list contains the code, returns a successful result without items. */
async function findAddedCode(listName: ListName, code: string): Promise<Page | undefined> {
  const allItems = await refreshList(listName);
  const isCodeInWallet = allItems.some(({ redeem_code }) => redeem_code === code);
  return isCodeInWallet ? { result: STATUS_CODES.Successful } : undefined;
}

/** Adds a code to the wallet. Returns the `result` of the response: one of `STATUS_CODES`, which can be an error. */
async function addCode(listName: ListName, code: string) {
  const { setItems, listFetcher } = walletLists[listName];
  const sendCode = () => fetchPage(listName, { offset: 0, newCode: code }).finally(listFetcher.repeatPendingFetches);
  // If the response is lost, the back end may have added the code anyway.
  const verifyAddition = () => findAddedCode(listName, code);
  const verifiedAddition = verifyOnFailure(sendCode, verifyAddition);
  const { result, items: firstPage } = await verifiedAddition.catch((error) => refreshAndRethrow(listName, error));
  // Without a page, there is nothing to save: the back end has rejected the code, or `findAddedCode` has saved all
  // items.
  if (!firstPage) return result;

  // The code is already in the wallet, so don't fail if the other pages can't be fetched.
  const allItems = await fetchRemainingPages(listName, firstPage).catch(() => {
    const storedItems = store.getState().Wallet[listName];
    return mergeItems(firstPage, storedItems);
  });
  store.dispatch(setItems(allItems));
  return result;
}

export const codeCheckFailedText = 'This code could not be checked. Please try again.';

export const addCouponToWallet = (code: string) =>
  runWalletTask({
    functionName: 'addCouponToWallet',
    errorMessage: codeCheckFailedText,
    run: () => addCode('coupons', code),
  });

export const addGiftCardToWallet = (code: string) =>
  runWalletTask({
    functionName: 'addGiftCardToWallet',
    errorMessage: codeCheckFailedText,
    run: () => addCode('giftcards', code),
  });

export const getAllCoupons = () =>
  runWalletTask({
    functionName: 'getAllCoupons',
    errorMessage: 'Could not fetch coupons. Please try again.',
    run: () => refreshList('coupons'),
  });

export const getAllGiftCards = () =>
  runWalletTask({
    functionName: 'getAllGiftCards',
    errorMessage: 'Could not fetch gift cards. Please try again.',
    run: () => refreshList('giftcards'),
  });

type RefundResult = {
  /** Missing if the response doesn't contain the refunded gift card. */
  giftCard?: WalletRedeemable;
};

async function findRefundedGiftCard(code: string): Promise<RefundResult | undefined> {
  const giftCards = await refreshList('giftcards');
  const giftCard = giftCards.find(({ redeem_code }) => redeem_code === code);
  return giftCard?.status === GiftCardStatuses.Refunded ? { giftCard } : undefined;
}

async function refundGiftCard(code: string): Promise<WalletRedeemable | undefined> {
  const { listFetcher } = walletLists.giftcards;
  // Anyone who knows the code can spend the gift card, so crash reports get a URL without it.
  const urlInCrashReports = ENDPOINTS.refundRequest('CODE');
  const refund: Promise<RefundResult> = postWithLongTimeout(ENDPOINTS.refundRequest(code), { urlInCrashReports })
    .finally(listFetcher.repeatPendingFetches)
    .then(parseAs(refundResponseSchema));
  // The back end rejects a second refund. So after any failure, check whether the gift card is refunded now.
  const findRefund = () => findRefundedGiftCard(code);
  const verifiedRefund = verifyOnFailure(refund, findRefund, { verifyAfter: 'any failure' });
  const { giftCard: refundedCard } = await verifiedRefund.catch((error) => refreshAndRethrow('giftcards', error));

  // Update the store immediately. If the next fetch fails, the card would still look usable.
  const giftCards = store.getState().Wallet.giftcards.map((card) => {
    if (card.redeem_code !== code) return card;
    return refundedCard ?? { ...card, status: GiftCardStatuses.Refunded };
  });
  store.dispatch(Wallet.setGiftCards(giftCards));
  return refundedCard;
}

/** Refunds a gift card. Returns the card with its new status, or `undefined` if the response doesn't contain it. */
export const refundRequest = (code: string) =>
  runWalletTask({
    functionName: 'walletRefundRequest',
    errorMessage: 'Could not request for refund. Please try again.',
    run: () => refundGiftCard(code),
  });
