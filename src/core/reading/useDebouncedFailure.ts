import { useDebouncedValue } from '../hooks/timers';

/** In milliseconds: so long a slow line may take for the try that follows a failure. */
const patience = 7000;

/**
 * Whether to tell of a refresh that has failed: `useRead` gives it as `isStale`. A single one is made good before anybody
 * has to know. Else, on a poor line, its message would come and go all the time, and move the page under the finger.
 */
export const useDebouncedFailure = (hasFailed: boolean): boolean =>
  useDebouncedValue(Number(hasFailed), patience) > 0 && hasFailed;
