import { installFakeClock } from '@test/clock';
import { setSocketStatus } from '@test/setSocketStatus';

import { ActionCreators } from '../store/ActionCreators';
import { store } from '../store/store';
import { retryOnOutage, retryWithTimeout } from './retry';

const outage = { config: {}, status: 503 };
const rejection = { config: {}, status: 404 };

it('repeats a read after an outage, with growing delays and immediately after a reconnect', async () => {
  const clock = installFakeClock();
  const read = jest.fn().mockRejectedValue(outage);
  const result = retryOnOutage<string>(read, () => true);
  setSocketStatus('disconnected');
  // Retries after 2, 4, 8, 16, 32 and 50 seconds.
  await clock.advance(112_000);
  expect(read).toHaveBeenCalledTimes(7);
  // The next request hangs, as on a connection that has just been lost.
  read.mockReturnValueOnce(new Promise(() => {})).mockResolvedValueOnce('response');
  await clock.advance(50_000);
  setSocketStatus('connected');
  await expect(result).resolves.toBe('response');
  await clock.advance(200_000);
  expect(read).toHaveBeenCalledTimes(9);
});

it('notices within 15 seconds that the back end responds again, if the socket stayed connected', async () => {
  const clock = installFakeClock();
  const read = jest.fn().mockRejectedValue(outage);
  const result = retryOnOutage<string>(read, () => true);
  await clock.advance(600_000);
  read.mockResolvedValue('response');
  await clock.advance(15_000);
  await expect(result).resolves.toBe('response');
});

it('waits at least as long as the previous attempt took', async () => {
  const clock = installFakeClock();
  const read = jest.fn(() => new Promise((_, reject) => void setTimeout(reject, 10_000, outage)));
  void retryOnOutage(read, () => true);
  await clock.advance(10_000 + 2000 + 10_000 + 9999);
  expect(read).toHaveBeenCalledTimes(2);
  await clock.advance(1);
  expect(read).toHaveBeenCalledTimes(3);
});

it('rejects soon after its timeout, even if the connection has been lost for minutes', async () => {
  const clock = installFakeClock();
  setSocketStatus('disconnected');
  await clock.advance(200_000);
  const expectation = expect(retryWithTimeout(() => Promise.reject(outage))).rejects.toBe(outage);
  await clock.advance(14_000);
  await expectation;
});

it.each([
  ['the back end has rejected the request', rejection, true],
  ['the caller doesn’t need the data any more', outage, false],
])('stops when %s', async (_, nextError, shouldContinue) => {
  const clock = installFakeClock();
  const read = jest.fn().mockRejectedValue(nextError).mockRejectedValueOnce(outage);
  const result = retryOnOutage(read, () => shouldContinue);
  const expectation = expect(result).rejects.toBe(nextError);
  await clock.advance(2000);
  await expectation;
  await clock.advance(100_000);
  expect(read).toHaveBeenCalledTimes(shouldContinue ? 2 : 1);
});

it('stops when another account signs in', async () => {
  const clock = installFakeClock();
  const signIn = (accountid: string) =>
    store.dispatch(ActionCreators.Account.updateAccessToken(`.${btoa(JSON.stringify({ accountid }))}.`));
  signIn('first');
  const read = jest.fn().mockRejectedValue(outage);
  const expectation = expect(retryWithTimeout(read, 60_000)).rejects.toBe(outage);
  await clock.advance(0);
  store.dispatch(ActionCreators.Account.logout());
  signIn('second');
  await clock.advance(2000);
  await expectation;
  expect(read).toHaveBeenCalledTimes(1);
});
