import { shallowEqual } from 'react-redux';

import { getPhilippineToday } from '@/core/clock';

/** Caches the latest result until the arguments or the date change. For results that depend on a baby's age. */
export function memoizeForToday<Args extends unknown[], Result>(compute: (...args: Args) => Result) {
  let cache: { dependencies: unknown[]; result: Result } | undefined;
  return (...args: Args): Result => {
    const dependencies = [getPhilippineToday().valueOf(), ...args];
    if (!cache || !shallowEqual(cache.dependencies, dependencies)) cache = { dependencies, result: compute(...args) };
    return cache.result;
  };
}
