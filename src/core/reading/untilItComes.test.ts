import { controlClock } from '@test/clock';
import { connect } from '@test/connect';

import { ActionCreators } from '../store/ActionCreators';
import { store } from '../store/store';
import { patiently, untilItComes } from './untilItComes';

const outage = { config: {}, status: 503 };
const refusal = { config: {}, status: 404 };

it('reads again after an outage, more and more seldom, and at once when the connection is back', async () => {
  const clock = controlClock();
  const read = jest.fn().mockRejectedValue(outage);
  const reading = untilItComes<string>(read, () => true);
  connect('disconnected');
  // After 2, 4, 8, 16, 32 and 50 seconds.
  await clock.pass(112_000);
  expect(read).toHaveBeenCalledTimes(7);
  // This one hangs, as on a line that has just died.
  read.mockReturnValueOnce(new Promise(() => {})).mockResolvedValueOnce('come');
  await clock.pass(50_000);
  connect('connected');
  await expect(reading).resolves.toBe('come');
  await clock.pass(200_000);
  expect(read).toHaveBeenCalledTimes(9);
});

it('finds out soon that the back end answers again, though the live connection stood all the while', async () => {
  const clock = controlClock();
  const read = jest.fn().mockRejectedValue(outage);
  const reading = untilItComes<string>(read, () => true);
  await clock.pass(600_000);
  read.mockResolvedValue('come');
  await clock.pass(15_000);
  await expect(reading).resolves.toBe('come');
});

it('leaves as long a pause as the last try took', async () => {
  const clock = controlClock();
  const read = jest.fn(() => new Promise((_, fail) => void setTimeout(fail, 10_000, outage)));
  void untilItComes(read, () => true);
  await clock.pass(10_000 + 2000 + 10_000 + 9999);
  expect(read).toHaveBeenCalledTimes(2);
  await clock.pass(1);
  expect(read).toHaveBeenCalledTimes(3);
});

it('lets nobody wait for long on a line that has been dead for minutes', async () => {
  const clock = controlClock();
  connect('disconnected');
  await clock.pass(200_000);
  const end = expect(patiently(() => Promise.reject(outage))).rejects.toBe(outage);
  await clock.pass(14_000);
  await end;
});

it.each([
  ['a refusal', refusal, true],
  ['the end of the need for it', outage, false],
])('gives up after %s', async (_, next, isWanted) => {
  const clock = controlClock();
  const read = jest.fn().mockRejectedValue(next).mockRejectedValueOnce(outage);
  const reading = untilItComes(read, () => isWanted);
  const end = expect(reading).rejects.toBe(next);
  await clock.pass(2000);
  await end;
  await clock.pass(100_000);
  expect(read).toHaveBeenCalledTimes(isWanted ? 2 : 1);
});

it('asks for nothing of an account that has signed out', async () => {
  const clock = controlClock();
  const signIn = (accountid: string) =>
    store.dispatch(ActionCreators.Account.updateAccessToken(`.${btoa(JSON.stringify({ accountid }))}.`));
  signIn('first');
  const read = jest.fn().mockRejectedValue(outage);
  const end = expect(patiently(read, 60_000)).rejects.toBe(outage);
  await clock.pass(0);
  store.dispatch(ActionCreators.Account.logout());
  signIn('second');
  await clock.pass(2000);
  await end;
  expect(read).toHaveBeenCalledTimes(1);
});
