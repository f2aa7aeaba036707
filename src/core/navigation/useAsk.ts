import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

import { useInFront } from '../hooks/useInFront';
import type { OpenRoute } from './returnTo';

/**
 * Opens another screen and waits until this one is in front again. The answer is what came among this screen's
 * parameters under the given names; nothing of it is set when somebody left without one:
 * `const { code } = await ask('Modal__Captcha', (prevRoute) => ({ prevRoute }));`
 */
export function useAsk<Answer extends object>(...names: (keyof Answer & string)[]) {
  const navigation = useNavigation();
  const route = useRoute();
  const isInFront = useInFront();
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
    if (isInFront) takeAnswer();
  }, [isInFront]);

  return (name: string, paramsFor: (asking: OpenRoute) => object) =>
    new Promise<Partial<Answer>>((resolve) => {
      waiting.current = resolve;
      navigation.navigate(name, paramsFor(route));
    });
}
