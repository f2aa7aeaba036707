import { beginStartup, endStartup, runAfterInteractions } from './runAfterInteractions';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it.each([
  ['until the first screen stands', () => endStartup()],
  ['no longer than a start may take', () => jest.advanceTimersByTime(4000)],
])('holds tasks back %s', (_, end) => {
  const done: string[] = [];
  beginStartup();
  runAfterInteractions(() => done.push('one'));
  const cancel = runAfterInteractions(() => done.push('cancelled'));
  jest.advanceTimersByTime(1000);
  expect(done).toEqual([]);

  cancel();
  end();
  jest.runAllTimers();
  runAfterInteractions(() => done.push('two'));
  jest.runAllTimers();
  expect(done).toEqual(['one', 'two']);
});
