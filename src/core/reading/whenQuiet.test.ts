import { controlClock } from '@test/clock';

import { Flight } from '../requests/Flight';
import { whenQuiet } from './whenQuiet';

function startRequest(): () => void {
  let end = () => {};
  new Flight('', () => new Promise((_, fail) => (end = () => fail(new Error('over'))))).outcome.catch(() => {});
  return () => end();
}

it('begins one task after the other, each once nothing has been on its way for a moment', async () => {
  const clock = controlClock();
  const begun: string[] = [];
  const endFirst = startRequest();
  let endSecond = () => {};
  whenQuiet(() => {
    begun.push('badge');
    endSecond = startRequest();
  });
  whenQuiet(() => begun.push('left'))();
  whenQuiet(() => begun.push('pictures'));

  await clock.pass(5000);
  expect(begun).toEqual([]);
  endFirst();
  await clock.pass(1000);
  expect(begun).toEqual(['badge']);
  endSecond();
  await clock.pass(1000);
  expect(begun).toEqual(['badge', 'pictures']);
});

it('begins them on a line that is never free, too', async () => {
  const clock = controlClock();
  const task = jest.fn();
  const end = startRequest();
  whenQuiet(task);
  whenQuiet(task);
  await clock.pass(60_000);
  expect(task).toHaveBeenCalledTimes(2);
  end();
});
