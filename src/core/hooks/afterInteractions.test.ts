import { afterInteractions, startBegins, startEnds } from './afterInteractions';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it.each([
  ['until the first screen stands', () => startEnds()],
  ['no longer than a start may take', () => jest.advanceTimersByTime(4000)],
])('holds tasks back %s', (_, end) => {
  const done: string[] = [];
  startBegins();
  afterInteractions(() => done.push('one'));
  const cancel = afterInteractions(() => done.push('cancelled'));
  jest.advanceTimersByTime(1000);
  expect(done).toEqual([]);

  cancel();
  end();
  jest.runAllTimers();
  afterInteractions(() => done.push('two'));
  jest.runAllTimers();
  expect(done).toEqual(['one', 'two']);
});
