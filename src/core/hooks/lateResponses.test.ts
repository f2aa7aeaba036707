import { act, renderHook } from '@testing-library/react';

import { mountedSetState } from '../mountedSetState';
import { useAsyncAction } from './useAsyncAction';
import { useIsMounted } from './useIsMounted';
import { useLatestRequest } from './useLatestRequest';

it('knows whether the screen is still open', () => {
  const { result, unmount } = renderHook(useIsMounted, { reactStrictMode: true });
  expect(result.current()).toBe(true);
  unmount();
  expect(result.current()).toBe(false);
});

it('lets a class component change only while it is open', () => {
  const setState = jest.fn();
  const component = { setState, _mounted: false };
  const change = mountedSetState(component);
  change('while it opens');
  component._mounted = true;
  change('open');
  component._mounted = false;
  change('closed');
  expect(setState.mock.calls).toEqual([['open', undefined]]);
});

it('takes the answer to the newest question only, and none once the screen is closed', () => {
  const { result, unmount } = renderHook(useLatestRequest);
  const first = result.current();
  const second = result.current();
  expect([first(), second()]).toEqual([false, true]);
  unmount();
  expect(second()).toBe(false);
});

it('sends one request for two quick presses, and the next one after a failure', async () => {
  const waiting: ((failure: Error) => void)[] = [];
  const send = jest.fn((_text: string) => new Promise<void>((_, reject) => waiting.push(reject)));
  const { result } = renderHook(() => useAsyncAction(send));
  const press = (text: string) => result.current[0](text);

  let sent: Promise<void> | undefined;
  act(() => {
    sent = press('first');
    void press('second');
  });
  expect(result.current[1]).toBe(true);
  await act(async () => {
    waiting[0]?.(new Error('offline'));
    await expect(sent).rejects.toThrow('offline');
  });
  expect(result.current[1]).toBe(false);

  act(() => void press('third'));
  expect(send.mock.calls).toEqual([['first'], ['third']]);
});
