import { ActionSequencer } from './ActionSequencer';

it('runs batch after batch, also what is pushed meanwhile, and gives back what failed', async () => {
  const log: string[] = [];
  const sequencer = new ActionSequencer();
  const step = (name: string) => ({
    promise: async () => {
      log.push(name);
      await Promise.resolve();
      log.push(`${name} ends`);
    },
  });
  const throwing = { promise: () => JSON.parse('{') };
  const rejecting = { promise: () => Promise.reject() };
  sequencer._actions = [step('a'), step('b'), throwing, rejecting, { promise: () => sequencer.push(step('c')) }];
  expect(await sequencer.process(2)).toEqual([throwing, rejecting]);
  expect(log).toEqual(['a', 'b', 'a ends', 'b ends', 'c', 'c ends']);
});

it.each([0, 2, 5])('stops when it is told to after %d of five actions', async (limit) => {
  const promise = jest.fn(() => Promise.reject());
  const sequencer = new ActionSequencer(() => promise.mock.calls.length >= limit);
  sequencer._actions = Array(5).fill({ promise });
  await expect(sequencer.process()).rejects.toEqual({ status: 'ABORTED' });
  expect(sequencer.failures).toHaveLength(limit);
});
