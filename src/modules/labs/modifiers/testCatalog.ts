import type { LabCatalogItem } from '@/modules/orders/labs/schemas';
import { type CatalogOptions, getHomeServiceCatalog } from '@/modules/orders/labs/service';
import { fetchRows } from '@/modules/selectors/items/fetchRows';
import type { ItemModifier } from '@/modules/selectors/items/types';
import { Language } from '@/texts/Language';

import { LabTestItem } from '../components/LabTestItem';

export type TestsModifier = ItemModifier<'HomeServiceTests' | 'HPExpressTests', LabCatalogItem>;

/** How far the whole catalogue, or the results for one text, have been fetched. */
type Pages = { text: string; fetched: number; hasEnded?: boolean };

/** Lab tests to tick, which the server pages and searches. */
export const testCatalog =
  (
    slice: 'HomeService' | 'HPExpress',
    fetchPage: (options: CatalogOptions) => Promise<LabCatalogItem[]>,
  ): TestsModifier =>
  (host) => {
    let pageLength = 0;
    let all: Pages = { text: '', fetched: 0 };
    let found: Pages | undefined;
    let running = 0;
    let nextPage: ReturnType<typeof setTimeout> | undefined;

    const searchText = () => host.state.searchString.trim();

    async function fetchTests(options: CatalogOptions) {
      running += 1;
      host.setState({ refreshing: true });
      const outcome = await fetchPage(options).then(
        (tests) => ({ tests, errorObject: undefined }),
        (failure) => ({ tests: undefined, errorObject: { failure } }),
      );
      running -= 1;
      host.setState({ refreshing: running > 0 });
      return outcome;
    }

    const fetchFirstData = () =>
      fetchRows(host, async () => {
        pageLength = (await fetchPage({ storeMethod: 'save' })).length;
        all = { text: '', fetched: 1 };
      });

    async function onSearch() {
      clearTimeout(nextPage);
      const text = searchText();
      if (!text) {
        found = undefined;
        host.setState({ searchString: '', filteredData: [], errorObject: undefined });
        return pageLength ? undefined : fetchFirstData();
      }
      const { tests, errorObject } = await fetchTests({ params: { name: text }, storeMethod: 'searched' });
      if (text !== searchText()) return;
      found = tests && { text, fetched: 1 };
      host.setState({ filteredData: tests ?? [], errorObject });
    }

    async function fetchNextPage() {
      const text = searchText();
      const pages = text ? found : all;
      if (!pageLength || pages?.text !== text || pages.hasEnded) return;
      const params = { name: text, skip: pageLength * pages.fetched };
      const { tests, errorObject } = await fetchTests({ params, storeMethod: text ? 'searched' : 'append' });
      if (text === searchText()) host.setState({ errorObject: errorObject && { ...errorObject, isAtEnd: true } });
      if (!tests) return;
      pages.fetched += 1;
      pages.hasEnded = !tests.length;
      if (pages === found) host.setState({ filteredData: [...host.state.filteredData, ...tests] });
    }

    function retry() {
      if (host.state.errorObject?.isAtEnd) return fetchNextPage();
      return searchText() ? onSearch() : fetchFirstData();
    }

    function loadMore() {
      if (host.state.refreshing) return;
      clearTimeout(nextPage);
      nextPage = setTimeout(fetchNextPage, 400);
    }

    const { defaultCatalog, catalogDetails } = host.store[slice];
    // A draft may name a test that no page has brought yet; it stays chosen.
    const testWith = (id: string) => catalogDetails[id] ?? { id, testId: id, name: '', title: '', price: undefined };
    return {
      defaultData: {
        title: Language.get('txt779'),
        searchable: true,
        searchPlaceholder: 'Type to search for lab tests',
        multiple: true,
        ready: false,
        data: defaultCatalog,
        selectedValues: (host.params.currentValue ?? []).map(testWith),
      },
      renderItem: LabTestItem,
      flatListProps: { onEndReached: loadMore, onEndReachedThreshold: 0.7 },
      onSearch,
      retry,
      watch: (store) => store[slice].defaultCatalog,
      didMount: fetchFirstData,
      didUpdate() {
        const data = host.store[slice].defaultCatalog;
        if (data !== host.state.data) host.setState({ data });
      },
      willUnmount: () => clearTimeout(nextPage),
    };
  };

export const HomeServiceTests = testCatalog('HomeService', getHomeServiceCatalog);
