/*
 * Tests the doctor search through rendered hooks, with responses and faults coming from a sandbox
 * server. Most cases call the functions of `DirectoryData` and wait for its state to change; the
 * last one uses `useDoctorSearch`, which keeps its own results and rejects on failure. The
 * recorded requests show what was really sent, which the state alone can't prove for debounced or
 * ignored calls.
 */
import { renderDataHook } from '@test/renderDataHook';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';

import { useDoctorSearch } from '../search/useDoctorSearch';
import { Booking } from '../slice';
import type { SearchResults } from '../types';
import { DirectoryData } from './DirectoryData';

const searchEndpoint = { host: 'directory', path: '/api/directory/getdoctors' } as const;

const getUsertags = (searchResults?: Partial<SearchResults>) =>
  searchResults?.data?.results.hits.map(({ _source }) => _source.usertag);

async function getSearchRequests(queryText: string) {
  const requests = await sandbox.getRequests(searchEndpoint.path);
  return requests.filter(({ query }) => query.includes(queryText));
}

async function renderDirectoryData() {
  await signIn();
  return renderDataHook(() => DirectoryData.useValue(), DirectoryData);
}

test('loads the next pages of the same search, also after a failure, without duplicates', async () => {
  const directory = await renderDirectoryData();
  act(() => void directory.current.func__GetDoctors({ filters: { specializations: ['Pediatrics'] } }));
  await waitFor(() => expect(getUsertags(directory.current)).toHaveLength(10));
  // Changes the stored filters after the search. Loading more must keep using the filters of the
  // shown results, so no page for 'other' may arrive.
  store.dispatch(Booking.updateFilters({ filters: { name: 'other' } }));

  await sandbox.addFault({ ...searchEndpoint, status: 500 });
  act(() => directory.current.func__LoadMore());
  await waitFor(() => expect(directory.current.errorLoadingMore).toMatch('Failed to load more results.'));
  for (const expectedCount of [20, 29]) {
    act(() => directory.current.func__LoadMore());
    // The second call finds `loadingMore` already true and returns at once. Each round therefore
    // adds a single page: from 10 to 20, then to 29.
    act(() => directory.current.func__LoadMore());
    await waitFor(() => expect(new Set(getUsertags(directory.current)).size).toBe(expectedCount));
  }
  act(() => directory.current.func__LoadMore());
  expect(directory.current).toMatchObject({ loadingMore: false, errorLoadingMore: '' });
  // The four requests are the search, the failed page and the two loaded pages. The repeated calls
  // and the one after the last page sent nothing.
  expect(await getSearchRequests('Pediatrics')).toHaveLength(4);
});

test('a search with an offset loads the pages after that offset', async () => {
  const directory = await renderDirectoryData();
  act(() => void directory.current.func__GetDoctors({ filters: { specializations: ['Pediatrics'], offset: 10 } }));
  await waitFor(() => expect(getUsertags(directory.current)).toHaveLength(10));
  act(() => directory.current.func__LoadMore());
  // The same search has 29 results in total, so 19 remain after the first 10 are skipped. The next
  // offset must include the starting one: 10 + 19 = 29 ends the paging, while 19 alone would allow
  // another request.
  await waitFor(() => expect(getUsertags(directory.current)).toHaveLength(19));
  act(() => directory.current.func__LoadMore());
  expect(directory.current.loadingMore).toBe(false);
});

test('a slow response doesn’t replace the results of a newer search, but its callback is called', async () => {
  const directory = await renderDirectoryData();
  const thenCallback = jest.fn();
  await sandbox.addFault({ ...searchEndpoint, delay: 400 });
  act(() => void directory.current.func__GetDoctors({ filters: { usertag: 'cmanalo' }, thenCallback }));
  // Waits until the slow request is on its way, so that the second search is the newer one while
  // the first is still unanswered.
  await waitFor(async () => expect(await getSearchRequests('cmanalo')).toHaveLength(1));
  act(() => void directory.current.func__GetDoctors({ filters: { usertag: 'pdizon' } }));

  // The callback proves that the old response has been handled. Checking the state earlier could
  // pass before that response had a chance to overwrite it.
  await waitFor(() => expect(thenCallback).toHaveBeenCalled());
  await waitFor(() => expect(directory.current.loading).toBe(false));
  expect(getUsertags(thenCallback.mock.calls[0][0])).toEqual(['cmanalo']);
  expect(getUsertags(directory.current)).toEqual(['pdizon']);
});

test('only sends the last debounced search, and keeps the error of a search with a request id separate', async () => {
  const directory = await renderDirectoryData();
  await sandbox.addFault({ ...searchEndpoint, status: 'drop' });
  // Both calls share an `idBuffer`, so the second clears the timer of the first, whose promise
  // then never resolves. Only 'burst2' reaches the server.
  for (const name of ['burst1', 'burst2'])
    act(() => void directory.current.func__GetDoctors({ filters: { name }, idBuffer: 'b', requestID: 'r' }));

  await waitFor(() => expect(directory.current.dataObj.r?.errorMessage).toBe('Failed to search. Please try again'));
  // The main search keeps its initial null, because a search with a request id only writes to its
  // own entry in `dataObj`.
  expect(directory.current.errorMessage).toBeNull();
  expect(await getSearchRequests('burst')).toMatchObject([{ query: '?name=burst2&limit=10&' }]);
});

test('fetches the specialties of a doctor', async () => {
  const directory = await renderDirectoryData();
  const { func__GetDoctors, func__GetDoctorSpecializations } = directory.current;
  act(() => void func__GetDoctors());
  const specialties = await act(() => func__GetDoctorSpecializations('mtolenti'));
  expect(specialties).toMatchObject([{ name: 'Cardiology', uri: 'cardiology' }]);
  // An empty tag finds no doctor and gives an empty list, whereas `undefined` would mean that the
  // request failed.
  expect(await act(() => func__GetDoctorSpecializations(''))).toEqual([]);
});

test('the search of a single screen returns the promise in flight, and loads more pages', async () => {
  const doctorSearch = renderDataHook(() => useDoctorSearch());
  const { fetchDoctors } = doctorSearch.current;
  const filters = { bannerId: '25MPREG' };
  const [firstHits, secondHits] = await act(() =>
    Promise.all([fetchDoctors({ filters }), fetchDoctors({ filters: { name: 'x' } })]),
  );
  // The second call came while the first was in flight, so it gets the very same result and its
  // own filters are not used.
  expect(secondHits).toBe(firstHits);
  await act(() => fetchDoctors({ filters, fetchMore: true }));
  expect(new Set(getUsertags(doctorSearch.current.data.default)).size).toBe(20);

  await sandbox.addFault({ ...searchEndpoint, status: 500 });
  // Unlike `func__GetDoctors`, this function passes the failure on to its caller. The 20 results
  // loaded before must survive it.
  await act(() => expect(fetchDoctors({ filters })).rejects.toBeDefined());
  expect(doctorSearch.current.data.default?.isFetching).toBe(false);
  expect(getUsertags(doctorSearch.current.data.default)).toHaveLength(20);
});
