import { CommonActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

import { useIsFocused } from '../hooks/useIsFocused';
import type { RouteName, RouteParamsOf } from './Route';
import type { OpenRoute } from './returnTo';

type KeysOf<Params> = Params extends object ? keyof Params : never;

/**
 * Causes a type error for params that the route does not declare. TypeScript alone would accept them, because
 * `createParams` returns the params, and a function's result can have additional fields.
 */
type NoExtraFields<GivenParams, Params> = [KeysOf<Params>] extends [never]
  ? unknown
  : Record<Exclude<keyof GivenParams, KeysOf<Params>>, never>;

type ExactParams<GivenParams, Name extends RouteName> = GivenParams & NoExtraFields<GivenParams, RouteParamsOf<Name>>;

/**
 * Returns a function that opens another screen and resolves when this screen is focused again. The other screen returns
 * its result by setting the route params with the given names on this screen. These params are undefined if the patient
 * leaves the other screen without a result.
 *
 * `const openForResult = useNavigateForResult<{ code: string }>('code');`
 * `const { code } = await openForResult('Modal__Captcha', (prevRoute) => ({ prevRoute }));`
 */
export function useNavigateForResult<Result extends object>(...paramNames: (keyof Result & string)[]) {
  const navigation = useNavigation();
  const route = useRoute();
  const isFocused = useIsFocused();
  const resolveRef = useRef<(result: Partial<Result>) => void>(undefined);

  const handleFocus = useEffectEvent(() => {
    const resolve = resolveRef.current;
    const isWaitingForResult = resolve !== undefined;
    if (!isWaitingForResult) return;
    resolveRef.current = undefined;
    const result: Partial<Result> = { ...route.params };
    // Clear the params. Otherwise, the next `openForResult` could return them.
    navigation.setParams(Object.fromEntries(paramNames.map((name) => [name, undefined])));
    resolve(result);
  });
  useEffect(() => {
    if (isFocused) handleFocus();
  }, [isFocused]);

  function openForResult<Name extends RouteName, GivenParams extends RouteParamsOf<Name>>(
    routeName: Name,
    createParams: (currentRoute: OpenRoute<Result>) => ExactParams<GivenParams, Name>,
  ) {
    return new Promise<Partial<Result>>((resolve) => {
      resolveRef.current = resolve;
      navigation.dispatch(CommonActions.navigate(routeName, createParams(route)));
    });
  }
  return openForResult;
}
