import { act } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

afterEach(() => void jest.useRealTimers());

/**
 * Stops time for the rest of the test, so that a pause ends when the test says so, however busy the machine is:
 * `const clock = installFakeClock(); … await clock.advance(200);`. Call it before the pause begins. Time also passes while
 * `findBy…` or `waitFor` wait.
 */
export function installFakeClock() {
  // What requests to the sandbox need goes on.
  jest.useFakeTimers({ doNotFake: ['nextTick', 'setImmediate', 'queueMicrotask'] });
  return {
    advance: (milliseconds: number) => act(() => jest.advanceTimersByTimeAsync(milliseconds)),
    /** Types and presses without any time passing. */
    user: userEvent.setup({ advanceTimers: jest.advanceTimersByTime }),
  };
}
