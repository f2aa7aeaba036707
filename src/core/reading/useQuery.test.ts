import { installFakeClock } from '@test/clock';
import { renderDataHook } from '@test/renderDataHook';
import { setSocketStatus } from '@test/setSocketStatus';
import { act } from '@testing-library/react';
import { useCallback, useState } from 'react';

import { usePolling } from './usePolling';
import { useQuery } from './useQuery';

const outage = { config: {}, status: 503 };
const rejection = { config: {}, status: 404 };

/** Renders `useQuery` with requests that the test resolves or rejects, in any order. */
function renderQuery() {
  const requests: PromiseWithResolvers<string>[] = [];
  const read = () => {
    const request = Promise.withResolvers<string>();
    requests.push(request);
    return request.promise;
  };
  return {
    requests,
    query: renderDataHook(() => useQuery(read, [])),
    resolveRequest: (index: number, value: string) => act(async () => requests[index]?.resolve(value)),
    rejectRequest: (index: number, error?: unknown) => act(async () => requests[index]?.reject(error)),
  };
}

it('keeps the previous value after an outage, and retries until a response arrives', async () => {
  const clock = installFakeClock();
  const { requests, query, resolveRequest, rejectRequest } = renderQuery();
  expect(query.current).toMatchObject({ isBusy: true, isLoaded: false, hasFailed: false });
  await resolveRequest(0, 'old');
  act(() => void query.current.refresh());
  expect(query.current).toMatchObject({ value: 'old', isBusy: true });
  await rejectRequest(1, outage);
  expect(query.current).toMatchObject({ value: 'old', isBusy: false, hasFailed: true });

  await clock.advance(2000);
  await rejectRequest(2);
  await clock.advance(3999);
  expect(requests).toHaveLength(3);
  await clock.advance(1);
  // While a request is in flight, no other retry starts.
  await clock.advance(60_000);
  expect(requests).toHaveLength(4);
  await resolveRequest(3, 'new');
  expect(query.current).toMatchObject({ value: 'new', isBusy: false, hasFailed: false });
  await clock.advance(60_000);
  expect(requests).toHaveLength(4);
});

it('retries soon after a reconnect, but never after a rejection', async () => {
  const clock = installFakeClock();
  const { requests, query, rejectRequest } = renderQuery();
  setSocketStatus('disconnected');
  for (const index of [0, 1, 2, 3, 4]) {
    await rejectRequest(index, outage);
    await clock.advance(2000 * 2 ** index);
  }
  await rejectRequest(5, outage);
  setSocketStatus('connected');
  await clock.advance(2000);
  expect(requests).toHaveLength(7);
  await rejectRequest(6, rejection);
  await clock.advance(60_000);
  expect(requests).toHaveLength(7);
  expect(query.current.hasFailed).toBe(true);
});

it('replaces polling with retries while the connection is lost', async () => {
  const clock = installFakeClock();
  const read = jest.fn().mockResolvedValue('value');
  renderDataHook(() => usePolling(useQuery(read, []), 15_000));
  await clock.advance(60_000);
  expect(read).toHaveBeenCalledTimes(5);
  read.mockRejectedValue(outage);
  setSocketStatus('disconnected');
  // The first poll fails. The retries after it start with short delays.
  await clock.advance(15_000);
  await clock.advance(100_000);
  read.mockClear();
  await clock.advance(100_000);
  expect(read).toHaveBeenCalledTimes(2);
  setSocketStatus('connected');
  await clock.advance(0);
  expect(read).toHaveBeenCalledTimes(3);
});

it('never shows one patient’s data for another patient', async () => {
  const resolvers: ((value: string) => void)[] = [];
  const read = (_: { token: string }) => new Promise<string>((resolve) => void resolvers.push(resolve));
  const query = renderDataHook(() => {
    const [tokenObject, setTokenObject] = useState({ token: 'Liza', accesstoken: 'first' });
    return { setTokenObject, ...useQuery(() => read(tokenObject), [tokenObject]) };
  });
  await act(async () => resolvers[0]?.('data of Liza'));
  act(() => query.current.setTokenObject({ token: 'Liza', accesstoken: 'renewed' }));
  expect(query.current.value).toBe('data of Liza');
  expect(resolvers).toHaveLength(1);

  const { setValue: setValueOfLiza } = query.current;
  act(() => query.current.setTokenObject({ token: 'Marco', accesstoken: 'first' }));
  expect(query.current).toMatchObject({ value: undefined, isLoaded: false, isBusy: true });
  await act(async () => resolvers[1]?.('data of Marco'));
  act(() => setValueOfLiza('saved data of Liza'));
  expect(query.current.value).toBe('data of Marco');
});

it('never replaces newer data with an older response', async () => {
  const { query, resolveRequest, rejectRequest } = renderQuery();
  act(() => void query.current.refreshSilently());
  await resolveRequest(1, 'new');
  await resolveRequest(0, 'old');
  expect(query.current.value).toBe('new');
  act(() => void query.current.refreshSilently());
  act(() => query.current.setValue('saved by the patient'));
  await rejectRequest(2, outage);
  expect(query.current).toMatchObject({ value: 'saved by the patient', hasFailed: false });
});

it('fetches again when a function in the dependencies changes', async () => {
  const query = renderDataHook(() => {
    const [patientName, setPatientName] = useState('Liza');
    const fetchData = useCallback(async () => `data of ${patientName}`, [patientName]);
    return { setPatientName, ...useQuery(fetchData, [fetchData]) };
  });
  await act(async () => {});
  expect(query.current.value).toBe('data of Liza');
  act(() => query.current.setPatientName('Marco'));
  expect(query.current.value).toBeUndefined();
  await act(async () => {});
  expect(query.current.value).toBe('data of Marco');
});
