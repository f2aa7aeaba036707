import { beginStartup, endStartup, runAfterInteractions } from './runAfterInteractions';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

it.each([
  ['until the startup ends', () => endStartup()],
  ['for at most 4 seconds if the startup does not end', () => jest.advanceTimersByTime(4000)],
])('delays tasks %s', (_, finishStartup) => {
  const finishedTasks: string[] = [];
  beginStartup();
  runAfterInteractions(() => finishedTasks.push('during startup'));
  const cancel = runAfterInteractions(() => finishedTasks.push('cancelled'));
  jest.advanceTimersByTime(1000);
  expect(finishedTasks).toEqual([]);

  cancel();
  finishStartup();
  jest.runAllTimers();
  runAfterInteractions(() => finishedTasks.push('after startup'));
  jest.runAllTimers();
  expect(finishedTasks).toEqual(['during startup', 'after startup']);
});
