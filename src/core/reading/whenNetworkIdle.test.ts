import { installFakeClock } from '@test/clock';

import { PendingRequest } from '../requests/PendingRequest';
import { whenNetworkIdle } from './whenNetworkIdle';

function startRequest(): () => void {
  let end = () => {};
  new PendingRequest('', () => new Promise((_, fail) => (end = () => fail(new Error('over'))))).outcome.catch(() => {});
  return () => end();
}

it('begins one task after the other, each once nothing has been on its way for a moment', async () => {
  const clock = installFakeClock();
  const begun: string[] = [];
  const endFirst = startRequest();
  let endSecond = () => {};
  whenNetworkIdle(() => {
    begun.push('badge');
    endSecond = startRequest();
  });
  whenNetworkIdle(() => begun.push('left'))();
  whenNetworkIdle(() => begun.push('pictures'));

  await clock.advance(5000);
  expect(begun).toEqual([]);
  endFirst();
  await clock.advance(1000);
  expect(begun).toEqual(['badge']);
  endSecond();
  await clock.advance(1000);
  expect(begun).toEqual(['badge', 'pictures']);
});

it('begins them on a line that is never free, too', async () => {
  const clock = installFakeClock();
  const task = jest.fn();
  const end = startRequest();
  whenNetworkIdle(task);
  whenNetworkIdle(task);
  await clock.advance(60_000);
  expect(task).toHaveBeenCalledTimes(2);
  end();
});
