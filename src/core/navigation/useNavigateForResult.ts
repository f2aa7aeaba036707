import { CommonActions, useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

import { useIsFocused } from '../hooks/useIsFocused';
import type { RouteName, RouteParamsOf } from './Route';
import type { OpenRoute } from './returnTo';

type KeysOf<Params> = Params extends object ? keyof Params : never;

/** By itself the compiler lets a function return more fields than are asked for. */
type NoOthers<Given, Params> = [KeysOf<Params>] extends [never]
  ? unknown
  : Record<Exclude<keyof Given, KeysOf<Params>>, never>;

/**
 * Opens another screen and waits until this one is in front again. The answer is what came among this screen's
 * parameters under the given names; nothing of it is set when somebody left without one:
 * `const { code } = await ask('Modal__Captcha', (prevRoute) => ({ prevRoute }));`
 */
export function useNavigateForResult<Answer extends object>(...names: (keyof Answer & string)[]) {
  const navigation = useNavigation();
  const route = useRoute();
  const isFocused = useIsFocused();
  const waiting = useRef<(answer: Partial<Answer>) => void>(undefined);

  const takeAnswer = useEffectEvent(() => {
    const resolve = waiting.current;
    if (!resolve) return;
    waiting.current = undefined;
    const params: Partial<Answer> = { ...route.params };
    navigation.setParams(Object.fromEntries(names.map((name) => [name, undefined])));
    resolve(params);
  });
  useEffect(() => {
    if (isFocused) takeAnswer();
  }, [isFocused]);

  return <Name extends RouteName, Given extends RouteParamsOf<Name>>(
    name: Name,
    paramsFor: (asking: OpenRoute<Answer>) => Given & NoOthers<Given, RouteParamsOf<Name>>,
  ) =>
    new Promise<Partial<Answer>>((resolve) => {
      waiting.current = resolve;
      navigation.dispatch(CommonActions.navigate(name, paramsFor(route)));
    });
}
