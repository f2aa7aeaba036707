import { installFakeClock } from '@test/clock';
import { setSocketStatus } from '@test/setSocketStatus';

import { ActionCreators } from '../store/ActionCreators';
import { store } from '../store/store';
import { retryOnOutage, retryWithTimeout } from './retry';

const outage = { config: {}, status: 503 };
const refusal = { config: {}, status: 404 };

it('reads again after an outage, more and more seldom, and at once when the connection is back', async () => {
  const clock = installFakeClock();
  const read = jest.fn().mockRejectedValue(outage);
  const reading = retryOnOutage<string>(read, () => true);
  setSocketStatus('disconnected');
  // After 2, 4, 8, 16, 32 and 50 seconds.
  await clock.advance(112_000);
  expect(read).toHaveBeenCalledTimes(7);
  // This one hangs, as on a line that has just died.
  read.mockReturnValueOnce(new Promise(() => {})).mockResolvedValueOnce('come');
  await clock.advance(50_000);
  setSocketStatus('connected');
  await expect(reading).resolves.toBe('come');
  await clock.advance(200_000);
  expect(read).toHaveBeenCalledTimes(9);
});

it('finds out soon that the back end answers again, though the live connection stood all the while', async () => {
  const clock = installFakeClock();
  const read = jest.fn().mockRejectedValue(outage);
  const reading = retryOnOutage<string>(read, () => true);
  await clock.advance(600_000);
  read.mockResolvedValue('come');
  await clock.advance(15_000);
  await expect(reading).resolves.toBe('come');
});

it('leaves as long a pause as the last try took', async () => {
  const clock = installFakeClock();
  const read = jest.fn(() => new Promise((_, fail) => void setTimeout(fail, 10_000, outage)));
  void retryOnOutage(read, () => true);
  await clock.advance(10_000 + 2000 + 10_000 + 9999);
  expect(read).toHaveBeenCalledTimes(2);
  await clock.advance(1);
  expect(read).toHaveBeenCalledTimes(3);
});

it('lets nobody wait for long on a line that has been dead for minutes', async () => {
  const clock = installFakeClock();
  setSocketStatus('disconnected');
  await clock.advance(200_000);
  const end = expect(retryWithTimeout(() => Promise.reject(outage))).rejects.toBe(outage);
  await clock.advance(14_000);
  await end;
});

it.each([
  ['a refusal', refusal, true],
  ['the end of the need for it', outage, false],
])('gives up after %s', async (_, next, isWanted) => {
  const clock = installFakeClock();
  const read = jest.fn().mockRejectedValue(next).mockRejectedValueOnce(outage);
  const reading = retryOnOutage(read, () => isWanted);
  const end = expect(reading).rejects.toBe(next);
  await clock.advance(2000);
  await end;
  await clock.advance(100_000);
  expect(read).toHaveBeenCalledTimes(isWanted ? 2 : 1);
});

it('asks for nothing of an account that has signed out', async () => {
  const clock = installFakeClock();
  const signIn = (accountid: string) =>
    store.dispatch(ActionCreators.Account.updateAccessToken(`.${btoa(JSON.stringify({ accountid }))}.`));
  signIn('first');
  const read = jest.fn().mockRejectedValue(outage);
  const end = expect(retryWithTimeout(read, 60_000)).rejects.toBe(outage);
  await clock.advance(0);
  store.dispatch(ActionCreators.Account.logout());
  signIn('second');
  await clock.advance(2000);
  await end;
  expect(read).toHaveBeenCalledTimes(1);
});
