import {
  type NavigationProp,
  type ParamListBase,
  type RouteProp,
  useNavigation,
  useRoute,
} from '@react-navigation/native';
import { useEffect, useEffectEvent, useRef } from 'react';

import { useInFront } from '@/core/hooks/useInFront';

import type { CaptchaAnswer, CaptchaParams } from './types';

/**
 * Puts the captcha over this screen and waits for the code that a guarded request carries. Null when somebody leaves
 * without one: `const captchatoken = await getCaptchaCode({ action: 'login' }); if (!captchatoken) return;`
 */
export function useCaptchaCode() {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const route = useRoute<RouteProp<Record<string, CaptchaAnswer | undefined>>>();
  const isInFront = useInFront();
  const answer = useRef<(code: string | null) => void>(undefined);

  const takeAnswer = useEffectEvent(() => {
    const waiting = answer.current;
    if (!waiting) return;
    answer.current = undefined;
    waiting(route.params?.code || null);
    navigation.setParams({ action: undefined, code: undefined });
  });
  useEffect(() => {
    if (isInFront) takeAnswer();
  }, [isInFront]);

  return (params: CaptchaParams['params']) =>
    new Promise<string | null>((resolve) => {
      answer.current = resolve;
      navigation.navigate('Modal__Captcha', { params, prevRoute: route } satisfies CaptchaParams);
    });
}
