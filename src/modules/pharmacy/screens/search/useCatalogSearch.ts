import { useEffect, useEffectEvent, useState } from 'react';

import { useLatestRequest } from '@/core/hooks/useLatestRequest';
import { useTimer } from '@/core/hooks/useTimer';
import type { RouteParamsOf } from '@/core/navigation/Route';
import { useRetry } from '@/core/reading/useRetry';
import { getFinalNamesForItem } from '@/modules/orders/basket/items';
import type { MedicineProfile } from '@/modules/orders/basket/schemas';
import { sendEvent } from '@/platform/reports/analytics';

import { getMedicineProfile } from '../../service';

const pageSize = 12;
const pageDelayMs = 600;
const searchDelayMs = 650;
const analyticsDelayMs = 500;

const hasMatchingProduct = (products: MedicineProfile[], typedName: string): boolean =>
  products.some((product) => {
    const { title, subtitle = '' } = getFinalNamesForItem(product);
    return `${title} ${subtitle}`.toUpperCase().includes(typedName.toUpperCase());
  });

/** Appends an item with the typed name, because the patient can order medicines that are not in the catalogue. */
function addCustomItem(products: MedicineProfile[], typedName: string): MedicineProfile[] {
  if (!typedName || hasMatchingProduct(products, typedName)) return products;
  return [...products, { name: typedName }];
}

const wrapError = (error: unknown) => ({ error });

type Search = {
  term: string;
  subcategory: string;
  /** The number of products on the previous pages. */
  nextOffset: number;
  isLatest: () => boolean;
};

/**
 * The progress of the current search. The hook changes this object in place instead of using React state, so that all
 * functions see the new values without waiting for a render.
 */
type SearchProgress = {
  search?: Search;
  /** The search term that led to the listed products. */
  listedTerm?: string;
  /**
   * "scheduled": the request starts after a delay. "paused": the patient has typed during this delay, so the request
   * does not start.
   */
  nextPageStatus?: 'scheduled' | 'loading' | 'paused';
};

type Options = {
  /** Keeps the error visible and shows no spinner. For automatic retries. */
  isSilent?: boolean;
};

export function useCatalogSearch(params: NonNullable<RouteParamsOf<'Pharmacy/CatalogSearch'>> = {}) {
  const { searchTerm: initialTerm = '', fromSearch: isExampleTerm } = params;
  /** Undefined until the patient types. */
  const [typedText, setTypedText] = useState<string>();
  const hasTyped = typedText !== undefined;
  const searchText = typedText ?? initialTerm;
  const subcategory = (!hasTyped && params.subcategory) || '';

  const [products, setProducts] = useState<MedicineProfile[]>([]);
  const [hasMorePages, setHasMorePages] = useState(false);
  const [isRefreshing, setIsRefreshing] = useState(true);
  const [failure, setFailure] = useState<{ request: 'search' | 'page'; error: unknown }>();
  const startLatestRequest = useLatestRequest();
  const pageTimer = useTimer();
  const [progress] = useState<SearchProgress>({});

  async function startSearch({ isSilent }: Options = {}) {
    const term = searchText.trim();
    const isCurrentSearch = term !== '' && term === progress.search?.term;
    if (isCurrentSearch) {
      if (progress.nextPageStatus === 'paused') scheduleNextPage();
      return;
    }

    const search: Search = { term, subcategory, nextOffset: pageSize, isLatest: startLatestRequest() };
    progress.search = search;
    progress.nextPageStatus = undefined;
    pageTimer.stop();
    setHasMorePages(false);
    // Removes the products of the previous term, because the response could replace a product just when the patient
    // presses it.
    if (term !== progress.listedTerm) setProducts([]);
    if (!isSilent) {
      setFailure(undefined);
      setIsRefreshing(true);
    }

    const response = await getMedicineProfile({ search: term, subcategory, limit: pageSize, skip: 0 }).catch(wrapError);
    if (!search.isLatest()) return;
    setIsRefreshing(false);
    if ('error' in response) {
      // Forget the failed search, so that the patient can search for the same term again.
      progress.search = undefined;
      setFailure({ request: 'search', error: response.error });
      return;
    }
    setFailure(undefined);
    progress.listedTerm = term;
    setProducts(hasTyped ? addCustomItem(response, term) : response);
    setHasMorePages(response.length >= pageSize);
  }

  function scheduleNextPage({ isSilent }: Options = {}) {
    const { search, nextPageStatus } = progress;
    const isPagePending = nextPageStatus === 'scheduled' || nextPageStatus === 'loading';
    if (!search || !hasMorePages || isPagePending) return;
    progress.nextPageStatus = 'scheduled';
    if (!isSilent) setFailure(undefined);
    pageTimer.start(pageDelayMs, () => fetchNextPage(search));
  }

  async function fetchNextPage(search: Search) {
    const { term, subcategory, nextOffset } = search;
    progress.nextPageStatus = 'loading';
    const response = await getMedicineProfile({
      search: term,
      subcategory,
      limit: pageSize,
      skip: nextOffset,
    }).catch(wrapError);
    if (!search.isLatest()) return;
    progress.nextPageStatus = undefined;
    if ('error' in response) {
      setFailure({ request: 'page', error: response.error });
      return;
    }
    setFailure(undefined);
    search.nextOffset += pageSize;
    setProducts((previousProducts) => addCustomItem([...previousProducts, ...response], term));
    setHasMorePages(response.length >= pageSize);
  }

  function changeText(text: string) {
    setTypedText(text);
    const searchedTerm = progress.search?.term;
    const isStillLoading = searchedTerm !== progress.listedTerm;
    const isNewTerm = searchedTerm !== text.trim();
    // Cancel a search that is still loading, because its term is outdated. Keep a finished search, so that its next
    // page can be loaded if the patient types the same term again.
    if (isStillLoading && isNewTerm) {
      startLatestRequest();
      progress.search = undefined;
    }
    if (progress.nextPageStatus === 'scheduled') {
      // Don't load the next page while the patient is typing. If the typing ends with the same search term as before,
      // `startSearch` schedules the next page again.
      pageTimer.stop();
      progress.nextPageStatus = 'paused';
    }
  }

  const retry = () => {
    const options = { isSilent: true };
    return failure?.request === 'page' ? scheduleNextPage(options) : startSearch(options);
  };
  useRetry(!!failure, retry, failure?.error);

  const searchAfterDelay = useEffectEvent(() => startSearch());
  useEffect(() => {
    const search_term = searchText.trim() || (subcategory && `::${subcategory}`);
    const searchTimer = setTimeout(() => searchAfterDelay(), searchDelayMs);
    const analyticsTimer = setTimeout(() => sendEvent('search', { search_term }), analyticsDelayMs);
    return () => {
      clearTimeout(searchTimer);
      clearTimeout(analyticsTimer);
    };
  }, [searchText, subcategory]);

  // The search bar of the landing screen passes one of its example terms. Show this term only as the placeholder.
  const initialText = isExampleTerm ? '' : initialTerm;
  return {
    text: typedText ?? initialText,
    placeholder: searchText || subcategory,
    changeText,
    products,
    hasMorePages,
    /** "search" if the first page could not be loaded, "page" if a further page could not be loaded. */
    failedRequest: failure?.request,
    isRefreshing,
    refresh: () => void startSearch(),
    loadNextPage: () => scheduleNextPage(),
  };
}
