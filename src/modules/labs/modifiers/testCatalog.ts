/*
 * Connects the item selector to a lab catalogue that is fetched page by page. The unfiltered
 * catalogue is read from the store, while search results are kept in the screen's `filteredData`,
 * each with its own page count. All requests of one selector share the page length, the count of
 * requests in flight and the timer for the next page. The first page must load before scrolling
 * can fetch more, because its length determines the offsets.
 */
import type { LabCatalogItem } from '@/modules/orders/labs/schemas';
import { type CatalogOptions, getHomeServiceCatalog } from '@/modules/orders/labs/service';
import { fetchRows } from '@/modules/selectors/items/fetchRows';
import type { ItemSelectorSettingsFactory } from '@/modules/selectors/items/types';
import { Language } from '@/texts/Language';

import { LabTestItem } from '../components/LabTestItem';

export type TestCatalogSettingsFactory = ItemSelectorSettingsFactory<
  'HomeServiceTests' | 'HPExpressTests',
  LabCatalogItem
>;

/** The pages of lab tests that have been fetched for `searchText`. An empty text finds all tests. */
type FetchedPages = { searchText: string; count: number; isComplete?: boolean };

/** Delays the request for the next page, so that several scroll events fetch only one page. */
const nextPageDelayMs = 400;

/**
 * Creates the settings with which the item selector lists lab tests. The back end searches the catalogue, and returns
 * the tests in pages.
 */
export const createTestCatalogSettings =
  (
    catalogName: 'HomeService' | 'HPExpress',
    fetchPage: (options: CatalogOptions) => Promise<LabCatalogItem[]>,
  ): TestCatalogSettingsFactory =>
  (screen) => {
    /** The number of tests on each page. 0 until the first page has been fetched. */
    let pageLength = 0;
    // Kept apart from the search pages, so that after a search is cleared, scrolling continues at
    // the catalogue page that was reached before.
    let catalogPages: FetchedPages = { searchText: '', count: 0 };
    let searchPages: FetchedPages | undefined;
    let requestsInFlight = 0;
    let nextPageTimer: ReturnType<typeof setTimeout> | undefined;

    const getSearchText = () => screen.state.searchString.trim();

    // A failed request resolves with an `errorObject` instead of rejecting, so callers can first
    // check whether the result is still wanted.
    async function fetchTests(options: CatalogOptions) {
      requestsInFlight += 1;
      screen.setState({ refreshing: true });
      const outcome = await fetchPage(options).then(
        (tests) => ({ tests, errorObject: undefined }),
        (failure) => ({ tests: undefined, errorObject: { failure } }),
      );
      requestsInFlight -= 1;
      // With two overlapping requests, the count goes from 2 to 1 when the first ends, and
      // `refreshing` stays true until the second ends too.
      screen.setState({ refreshing: requestsInFlight > 0 });
      return outcome;
    }

    const fetchFirstPage = () =>
      fetchRows(screen, async () => {
        const tests = await fetchPage({ storeMethod: 'save' });
        pageLength = tests.length;
        catalogPages = { searchText: '', count: 1 };
      });

    async function onSearch() {
      // A next page that was scheduled for the previous text must not be fetched for the new one.
      clearTimeout(nextPageTimer);
      const searchText = getSearchText();
      if (!searchText) {
        searchPages = undefined;
        screen.setState({ searchString: '', filteredData: [], errorObject: undefined });
        const hasCatalog = pageLength > 0;
        if (hasCatalog) return;
        return fetchFirstPage();
      }

      const { tests, errorObject } = await fetchTests({ params: { name: searchText }, storeMethod: 'searched' });
      // The text may have changed during the request. If "vitamin" is answered after the user has
      // typed "vitamin d", its results are dropped.
      const isOutdated = searchText !== getSearchText();
      if (isOutdated) return;
      // After a failure there are no search pages, so scrolling fetches nothing until a search
      // succeeds.
      searchPages = tests && { searchText, count: 1 };
      screen.setState({ filteredData: tests ?? [], errorObject });
    }

    async function fetchNextPage() {
      const searchText = getSearchText();
      const pages = searchText ? searchPages : catalogPages;
      // Without a page length, `skip` would be 0 and the first page would be fetched again.
      const hasFirstPage = pageLength > 0 && pages?.searchText === searchText;
      if (!hasFirstPage || pages.isComplete) return;

      // If the first page had 20 tests and 2 pages have been fetched, `skip` is 40.
      const params = { name: searchText, skip: pageLength * pages.count };
      const storeMethod = searchText ? 'searched' : 'append';
      const { tests, errorObject } = await fetchTests({ params, storeMethod });
      const isCurrentSearch = searchText === getSearchText();
      // `isAtEnd` makes `retry` repeat this page instead of the whole search. A success clears the
      // earlier error.
      if (isCurrentSearch) screen.setState({ errorObject: errorObject && { ...errorObject, isAtEnd: true } });
      // The count stays as it was after a failure, so a retry asks for the same page.
      if (!tests) return;
      pages.count += 1;
      // Only an empty page ends the list. With 45 tests in pages of 20, the third page has 5
      // tests, and a fourth request finds none.
      pages.isComplete = tests.length === 0;
      // Compares the objects, not the texts: a newer search has replaced `searchPages`, even if
      // its text is the same. Catalogue pages are not added here, since they are shown from the
      // store.
      if (pages === searchPages) screen.setState({ filteredData: [...screen.state.filteredData, ...tests] });
    }

    function retry() {
      const isNextPageMissing = screen.state.errorObject?.isAtEnd;
      if (isNextPageMissing) return fetchNextPage();
      return getSearchText() ? onSearch() : fetchFirstPage();
    }

    function scheduleNextPage() {
      if (screen.state.refreshing) return;
      clearTimeout(nextPageTimer);
      // Each scroll event restarts the wait, so the fetch begins 400 ms after the last one.
      nextPageTimer = setTimeout(fetchNextPage, nextPageDelayMs);
    }

    const { defaultCatalog, catalogDetails } = screen.storeState[catalogName];
    /**
     * Returns the data of a selected test. If a test from a draft hasn't been fetched yet, returns its id without
     * details, so that the test stays selected.
     */
    const getSelectedTest = (id: string) =>
      catalogDetails[id] ?? { id, testId: id, name: '', title: '', price: undefined };
    return {
      defaultData: {
        title: Language.get('txt779'),
        searchable: true,
        searchPlaceholder: 'Type to search for lab tests',
        multiple: true,
        ready: false,
        data: defaultCatalog,
        selectedValues: (screen.params.currentValue ?? []).map(getSelectedTest),
      },
      renderItem: LabTestItem,
      flatListProps: { onEndReached: scheduleNextPage, onEndReachedThreshold: 0.7 },
      onSearch,
      retry,
      watch: (store) => store[catalogName].defaultCatalog,
      didMount: fetchFirstPage,
      didUpdate() {
        const tests = screen.storeState[catalogName].defaultCatalog;
        // Setting the state only when the store's list is a different object keeps an update from
        // triggering itself again.
        if (tests !== screen.state.data) screen.setState({ data: tests });
      },
      willUnmount: () => clearTimeout(nextPageTimer),
    };
  };

export const HomeServiceTests = createTestCatalogSettings('HomeService', getHomeServiceCatalog);
