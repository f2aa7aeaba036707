import { logCrash } from '@/core/logging/logging';
import { createFreshFetcher } from '@/core/reading/createFreshFetcher';
import { retryOnOutage } from '@/core/reading/retry';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { query } from '@/core/requests/path';
import { isOutage } from '@/core/requests/RequestFailure';
import { _get, _post, type ApiResponse } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { store } from '@/core/store/store';

import { GiftCardStatuses, STATUS_CODES } from './constants';
import { ENDPOINTS } from './endpoints';
import { refundResponseSchema, type WalletRedeemable, walletPageResponseSchema } from './schemas';
import { Wallet } from './walletSlice';

type PostOptions = {
  body?: object;
  /** Shown in crash reports instead of a URL with a secret. */
  urlInCrashReports?: string;
};

/** With this credential, requests use the account's access token. */
const defaultCredential = undefined;

export const postWithLongTimeout = (url: string, { body, urlInCrashReports }: PostOptions = {}) =>
  _post(url, defaultCredential, body, { timeoutSeconds: 60, urlInCrashReports });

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
  logTag: string;
  /** The message of the error that `runOrThrow` throws if the task fails. The patient sees this message. */
  errorMessage: string;
  run: () => Promise<Result>;
};

async function runOrThrow<Result>({ logTag, errorMessage, run }: WalletTask<Result>): Promise<Result> {
  try {
    return await run();
  } catch (error) {
    const shouldReport = !(error instanceof WalletResultError);
    if (shouldReport) logCrash(`WalletService/${logTag}`, errorMessage)(error);
    throw new Error(errorMessage, { cause: error });
  }
}

type Page = {
  /** One of `STATUS_CODES`. */
  result?: number;
  /** Missing if the response has no usable list. */
  items?: WalletRedeemable[];
};

/** `offset` is the number of items before this page. */
async function fetchPage(listName: ListName, offset: number): Promise<Page> {
  const response = await _get(walletLists[listName].path + query({ offset, limit: pageSize }));
  const page = parsePage(response, listName, offset);
  if (page.result === STATUS_CODES.APIError) throw new WalletResultError();
  return page;
}

/** Adds the coupon or gift card with this code to the wallet. The back end responds with the first page of the list. */
async function addCodeAndFetchFirstPage(listName: ListName, code: string): Promise<Page> {
  const offset = 0;
  const response = await _get(walletLists[listName].path + query({ offset, limit: pageSize, redeem_code: code }));
  return parsePage(response, listName, offset);
}

function parsePage(response: ApiResponse, listName: ListName, offset: number): Page {
  const { result, [listName]: items } = parseAs(walletPageResponseSchema)(response);
  if (result === STATUS_CODES.APIError) return { result };
  if (items) return { result, items };

  const hasStoredItems = store.getState().Wallet[listName].length > 0;
  const wouldDeleteStoredItems = offset === 0 && hasStoredItems;
  // A successful response without a list means an empty page. But don't trust it if it would delete all stored items.
  const isEmptyPage = result === STATUS_CODES.Successful && !wouldDeleteStoredItems;
  return isEmptyPage ? { result, items: [] } : { result };
}

function mergeItems(items: WalletRedeemable[], otherItems: WalletRedeemable[]): WalletRedeemable[] {
  const codes = items.map(({ redeem_code }) => redeem_code);
  const missingItems = otherItems.filter(({ redeem_code }) => !codes.includes(redeem_code));
  return [...items, ...missingItems];
}

/** Fetches the pages after the first one, and returns the items of all pages. */
async function fetchRemainingPages(listName: ListName, firstPage: WalletRedeemable[]): Promise<WalletRedeemable[]> {
  let allItems = firstPage;
  let hasNextPage = firstPage.length >= pageSize;
  for (let offset = pageSize; hasNextPage; offset += pageSize) {
    const { items: nextPage } = await fetchPage(listName, offset);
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
  const { result, items: firstPage } = await fetchPage(listName, 0);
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

/** After an outage, fetches the list again, because the failed request can still have changed it. */
function refreshAfterOutage(listName: ListName, error: unknown): void {
  if (isOutage(error)) retryOnOutage(() => refreshList(listName)).catch(() => {});
}

async function refreshAndCheckForCode(listName: ListName, code: string): Promise<boolean> {
  const allItems = await refreshList(listName);
  return allItems.some(({ redeem_code }) => redeem_code === code);
}

/** If the response is lost although the code was added, returns a page without `items`. */
async function sendCode(listName: ListName, code: string): Promise<Page> {
  const { listFetcher } = walletLists[listName];
  const sendRequest = () =>
    addCodeAndFetchFirstPage(listName, code)
      // A fetch that is already in flight could return the list without the new item, so repeat it.
      .finally(listFetcher.repeatPendingFetches);
  const findAddedCode = async (): Promise<Page | undefined> => {
    const isAdded = await refreshAndCheckForCode(listName, code);
    // The refresh has already saved all items in the store, so this page needs no `items`.
    return isAdded ? { result: STATUS_CODES.Successful } : undefined;
  };
  try {
    return await checkOutcomeOnFailure(sendRequest, findAddedCode);
  } catch (error) {
    refreshAfterOutage(listName, error);
    throw error;
  }
}

/** Returns one of `STATUS_CODES`, which can be an error. */
async function addCode(listName: ListName, code: string) {
  const { result, items: firstPage } = await sendCode(listName, code);
  const hasNewList = !!firstPage;
  if (!hasNewList) return result;

  // The coupon or gift card has been added, so don't fail if the other pages can't be fetched.
  const allItems = await fetchRemainingPages(listName, firstPage).catch(() => {
    const storedItems = store.getState().Wallet[listName];
    return mergeItems(firstPage, storedItems);
  });
  store.dispatch(walletLists[listName].setItems(allItems));
  return result;
}

export const codeCheckFailedText = 'This code could not be checked. Please try again.';

export const addCouponToWallet = (code: string) =>
  runOrThrow({
    logTag: 'addCouponToWallet',
    errorMessage: codeCheckFailedText,
    run: () => addCode('coupons', code),
  });

export const addGiftCardToWallet = (code: string) =>
  runOrThrow({
    logTag: 'addGiftCardToWallet',
    errorMessage: codeCheckFailedText,
    run: () => addCode('giftcards', code),
  });

export const getAllCoupons = () =>
  runOrThrow({
    logTag: 'getAllCoupons',
    errorMessage: 'Could not fetch coupons. Please try again.',
    run: () => refreshList('coupons'),
  });

export const getAllGiftCards = () =>
  runOrThrow({
    logTag: 'getAllGiftCards',
    errorMessage: 'Could not fetch gift cards. Please try again.',
    run: () => refreshList('giftcards'),
  });

type RefundResult = {
  giftCard?: WalletRedeemable;
};

async function findRefundedGiftCard(code: string): Promise<RefundResult | undefined> {
  const giftCards = await refreshList('giftcards');
  const giftCard = giftCards.find(({ redeem_code }) => redeem_code === code);
  return giftCard?.status === GiftCardStatuses.Refunded ? { giftCard } : undefined;
}

async function sendRefund(code: string): Promise<RefundResult> {
  const { listFetcher } = walletLists.giftcards;
  // Anyone who knows the code can spend the gift card, so crash reports get a URL without it.
  const urlInCrashReports = ENDPOINTS.refundRequest('CODE');
  const request: Promise<RefundResult> = postWithLongTimeout(ENDPOINTS.refundRequest(code), { urlInCrashReports })
    // A fetch that is already in flight could return the card without the refund, so repeat it.
    .finally(listFetcher.repeatPendingFetches)
    .then(parseAs(refundResponseSchema));
  const findRefund = () => findRefundedGiftCard(code);
  try {
    // The back end rejects a second refund. So after any failure, check whether the gift card is already refunded.
    return await checkOutcomeOnFailure(request, findRefund, { checkAfter: 'any failure' });
  } catch (error) {
    refreshAfterOutage('giftcards', error);
    throw error;
  }
}

async function refundGiftCard(code: string): Promise<WalletRedeemable | undefined> {
  const { giftCard: refundedCard } = await sendRefund(code);
  // Update the store immediately. Otherwise, the card would look usable until the next successful fetch.
  const giftCards = store.getState().Wallet.giftcards.map((card) => {
    if (card.redeem_code !== code) return card;
    // If the response doesn't contain the card, change the status of the stored card.
    return refundedCard ?? { ...card, status: GiftCardStatuses.Refunded };
  });
  store.dispatch(Wallet.setGiftCards(giftCards));
  return refundedCard;
}

/** Returns the refunded gift card, or `undefined` if the response doesn't contain it. */
export const refundRequest = (code: string) =>
  runOrThrow({
    logTag: 'walletRefundRequest',
    errorMessage: 'Could not request for refund. Please try again.',
    run: () => refundGiftCard(code),
  });
