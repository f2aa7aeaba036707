import { ActionSequencer } from './ActionSequencer';

it('runs all actions in batches, including an action added by another one, and returns the failed ones', async () => {
  const log: string[] = [];
  const sequencer = new ActionSequencer();
  const createAction = (name: string) => ({
    promise: async () => {
      log.push(name);
      await Promise.resolve();
      log.push(`${name} ends`);
    },
  });
  const throwingAction = { promise: () => JSON.parse('{') };
  const rejectingAction = { promise: () => Promise.reject() };
  const addingAction = { promise: () => sequencer.push(createAction('c')) };
  sequencer._actions = [createAction('a'), createAction('b'), throwingAction, rejectingAction, addingAction];
  expect(await sequencer.process(2)).toEqual([throwingAction, rejectingAction]);
  expect(log).toEqual(['a', 'b', 'a ends', 'b ends', 'c', 'c ends']);
});

it.each([0, 2, 5])('stops after %d of five actions if the abort controller says so', async (limit) => {
  const promise = jest.fn(() => Promise.reject());
  const sequencer = new ActionSequencer(() => promise.mock.calls.length >= limit);
  sequencer._actions = Array(5).fill({ promise });
  await expect(sequencer.process()).rejects.toEqual({ status: 'ABORTED' });
  expect(sequencer.failures).toHaveLength(limit);
});
