import { control } from '@test/control';
import { renderDataHook } from '@test/renderDataHook';
import { signIn } from '@test/signIn';
import { act, waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';

import { useDoctorSearch } from '../search/useDoctorSearch';
import { Booking } from '../slice';
import type { Found } from '../types';
import { DirectoryData } from './DirectoryData';

const search = { host: 'directory', path: '/api/directory/getdoctors' } as const;
const tagsOf = (found?: Partial<Found>) => found?.data?.results.hits.map(({ _source }) => _source.usertag);
const searchesFor = async (text: string) =>
  (await control.calls(search.path)).filter(({ query }) => query.includes(text));

async function open() {
  await signIn();
  return renderDataHook(() => DirectoryData.useValue(), DirectoryData);
}

test('pages follow the search that they continue, survive a failure and show every doctor once', async () => {
  const directory = await open();
  act(() => void directory.current.func__GetDoctors({ filters: { specializations: ['Pediatrics'] } }));
  await waitFor(() => expect(tagsOf(directory.current)).toHaveLength(10));
  store.dispatch(Booking.updateFilters({ filters: { name: 'other' } }));

  await control.fault({ ...search, status: 500 });
  act(() => directory.current.func__LoadMore());
  await waitFor(() => expect(directory.current.errorLoadingMore).toMatch('Failed to load more results.'));
  for (const held of [20, 29]) {
    act(() => directory.current.func__LoadMore());
    act(() => directory.current.func__LoadMore());
    await waitFor(() => expect(new Set(tagsOf(directory.current)).size).toBe(held));
  }
  act(() => directory.current.func__LoadMore());
  expect(directory.current).toMatchObject({ loadingMore: false, errorLoadingMore: '' });
  expect(await searchesFor('Pediatrics')).toHaveLength(4);
});

test('a search that begins further on goes on from there', async () => {
  const directory = await open();
  act(() => void directory.current.func__GetDoctors({ filters: { specializations: ['Pediatrics'], offset: 10 } }));
  await waitFor(() => expect(tagsOf(directory.current)).toHaveLength(10));
  act(() => directory.current.func__LoadMore());
  await waitFor(() => expect(tagsOf(directory.current)).toHaveLength(19));
  act(() => directory.current.func__LoadMore());
  expect(directory.current.loadingMore).toBe(false);
});

test('a slow answer never replaces a newer one, but still reaches its caller', async () => {
  const directory = await open();
  const thenCallback = jest.fn();
  await control.fault({ ...search, delay: 400 });
  act(() => void directory.current.func__GetDoctors({ filters: { usertag: 'cmanalo' }, thenCallback }));
  await waitFor(async () => expect(await searchesFor('cmanalo')).toHaveLength(1));
  act(() => void directory.current.func__GetDoctors({ filters: { usertag: 'pdizon' } }));

  await waitFor(() => expect(thenCallback).toHaveBeenCalled());
  await waitFor(() => expect(directory.current.loading).toBe(false));
  expect(tagsOf(thenCallback.mock.calls[0][0])).toEqual(['cmanalo']);
  expect(tagsOf(directory.current)).toEqual(['pdizon']);
});

test('of a burst only the last search is sent, and a named one keeps its failure to itself', async () => {
  const directory = await open();
  await control.fault({ ...search, status: 'drop' });
  for (const name of ['burst1', 'burst2'])
    act(() => void directory.current.func__GetDoctors({ filters: { name }, idBuffer: 'b', requestID: 'r' }));

  await waitFor(() => expect(directory.current.dataObj.r?.errorMessage).toBe('Failed to search. Please try again'));
  expect(directory.current.errorMessage).toBeNull();
  expect(await searchesFor('burst')).toMatchObject([{ query: '?name=burst2&limit=10&' }]);
});

test('looks up the specialties of one doctor', async () => {
  const directory = await open();
  const { func__GetDoctors, func__GetDoctorSpecializations: find } = directory.current;
  act(() => void func__GetDoctors());
  expect(await act(() => find('mtolenti'))).toMatchObject([{ name: 'Cardiology', uri: 'cardiology' }]);
  expect(await act(() => find(''))).toEqual([]);
});

test('a screen’s own search shares the request under way, and adds further pages', async () => {
  const own = renderDataHook(() => useDoctorSearch());
  const { fetchDoctors } = own.current;
  const filters = { bannerId: '25MPREG' };
  const [first, repeated] = await act(() =>
    Promise.all([fetchDoctors({ filters }), fetchDoctors({ filters: { name: 'x' } })]),
  );
  expect(repeated).toBe(first);
  await act(() => fetchDoctors({ filters, fetchMore: true }));
  expect(new Set(tagsOf(own.current.data.default)).size).toBe(20);

  await control.fault({ ...search, status: 500 });
  await act(() => expect(fetchDoctors({ filters })).rejects.toBeDefined());
  expect(own.current.data.default?.isFetching).toBe(false);
  expect(tagsOf(own.current.data.default)).toHaveLength(20);
});
