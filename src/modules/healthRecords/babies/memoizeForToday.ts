import { shallowEqual } from 'react-redux';

import { getPhilippineToday } from '@/core/clock';

/**
 * Caches the last result of a function until its arguments or the current date change. Calculating an age is slow, and
 * many components need the same age.
 */
export function memoizeForToday<Args extends unknown[], Result>(compute: (...args: Args) => Result) {
  let cache: { dependencies: unknown[]; result: Result } | undefined;
  return (...args: Args): Result => {
    const dependencies = [getPhilippineToday().valueOf(), ...args];
    if (!cache || !shallowEqual(cache.dependencies, dependencies)) cache = { dependencies, result: compute(...args) };
    return cache.result;
  };
}
