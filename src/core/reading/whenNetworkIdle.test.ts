import { installFakeClock } from '@test/clock';

import { PendingRequest } from '../requests/PendingRequest';
import { whenNetworkIdle } from './whenNetworkIdle';

/** Starts a request that stays in flight until the returned function is called. */
function startRequest(): () => void {
  let endRequest = () => {};
  const send = () => new Promise<never>((_, reject) => (endRequest = () => reject(new Error('ended'))));
  new PendingRequest('', send).outcome.catch(() => {});
  return () => endRequest();
}

it('starts the waiting tasks one after the other, each when no request is in flight', async () => {
  const clock = installFakeClock();
  const startedTasks: string[] = [];
  const endFirstRequest = startRequest();
  let endSecondRequest = () => {};
  whenNetworkIdle(() => {
    startedTasks.push('fetch badge');
    endSecondRequest = startRequest();
  });
  const cancelTask = whenNetworkIdle(() => startedTasks.push('cancelled task'));
  cancelTask();
  whenNetworkIdle(() => startedTasks.push('fetch pictures'));

  await clock.advance(5000);
  expect(startedTasks).toEqual([]);
  endFirstRequest();
  await clock.advance(1000);
  expect(startedTasks).toEqual(['fetch badge']);
  endSecondRequest();
  await clock.advance(1000);
  expect(startedTasks).toEqual(['fetch badge', 'fetch pictures']);
});

it('starts the tasks after 30 seconds each if a request is always in flight', async () => {
  const clock = installFakeClock();
  const task = jest.fn();
  const endRequest = startRequest();
  whenNetworkIdle(task);
  whenNetworkIdle(task);
  await clock.advance(60_000);
  expect(task).toHaveBeenCalledTimes(2);
  endRequest();
});
