import { act, renderHook } from '@testing-library/react';

import { mountedSetState } from '../mountedSetState';
import { useAsyncAction } from './useAsyncAction';
import { useIsMounted } from './useIsMounted';
import { useLatestRequest } from './useLatestRequest';

it('returns whether the component is still mounted', () => {
  const { result, unmount } = renderHook(useIsMounted, { reactStrictMode: true });
  expect(result.current()).toBe(true);
  unmount();
  expect(result.current()).toBe(false);
});

it('sets the state of a class component only while it is mounted', () => {
  const setState = jest.fn();
  const component = { setState, _mounted: false };
  const setStateIfMounted = mountedSetState(component);
  setStateIfMounted('before mounting');
  component._mounted = true;
  setStateIfMounted('mounted');
  component._mounted = false;
  setStateIfMounted('unmounted');
  expect(setState.mock.calls).toEqual([['mounted', undefined]]);
});

it('accepts only the response to the latest request, and none after the component is unmounted', () => {
  const { result, unmount } = renderHook(useLatestRequest);
  const isFirstLatest = result.current();
  const isSecondLatest = result.current();
  expect([isFirstLatest(), isSecondLatest()]).toEqual([false, true]);
  unmount();
  expect(isSecondLatest()).toBe(false);
});

it('sends only one request for two quick presses, and allows another press after a failure', async () => {
  const rejectFunctions: ((error: Error) => void)[] = [];
  const send = jest.fn((_text: string) => new Promise<void>((_, reject) => rejectFunctions.push(reject)));
  const { result } = renderHook(() => useAsyncAction(send));
  const press = (text: string) => result.current[0](text);
  const isBusy = () => result.current[1];

  let firstPress: Promise<void> | undefined;
  act(() => {
    firstPress = press('first');
    void press('second');
  });
  expect(isBusy()).toBe(true);
  await act(async () => {
    rejectFunctions[0]?.(new Error('offline'));
    await expect(firstPress).rejects.toThrow('offline');
  });
  expect(isBusy()).toBe(false);

  act(() => void press('third'));
  expect(send.mock.calls).toEqual([['first'], ['third']]);
});
