import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import type { CaptchaParams, CaptchaResult } from './types';

/**
 * Puts the captcha over this screen and waits for the code that a guarded request carries. Null when somebody leaves
 * without one: `const captchatoken = await getCaptchaCode({ action: 'login' }); if (!captchatoken) return;`
 */
export function useCaptchaCode() {
  const ask = useNavigateForResult<CaptchaResult>('action', 'code');
  return async (params: CaptchaParams['params']): Promise<string | null> => {
    const { code } = await ask('Modal__Captcha', (prevRoute): CaptchaParams => ({ params, prevRoute }));
    return code || null;
  };
}
