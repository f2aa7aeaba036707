import { act } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

afterEach(() => void jest.useRealTimers());

/**
 * Replaces the timers until the end of the test. They then run only when the test advances the time, so the result
 * doesn't depend on how busy the machine is: `const clock = installFakeClock(); … await clock.advance(200);`. Call this
 * before the code under test starts its timers. `findBy…` and `waitFor` also advance the time while they wait.
 */
export function installFakeClock() {
  // Don't replace these three functions, because requests to the sandbox need them.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  return {
    advance: (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds)),
    /** `userEvent` itself would wait for the real timers. */
    user: userEvent.setup({ advanceTimers: jest.advanceTimersByTime }),
  };
}
