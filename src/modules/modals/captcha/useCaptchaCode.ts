import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import type { CaptchaParams, CaptchaResult } from './types';

/**
 * Some requests must contain the code of a solved captcha. This hook returns a function that opens the captcha and
 * resolves with the code, or with null if the patient leaves without one:
 *
 * `const captchatoken = await getCaptchaCode({ action: 'login' }); if (!captchatoken) return;`
 */
export function useCaptchaCode() {
  // The captcha returns its result to this screen, in the route params `action` and `code`.
  const openForResult = useNavigateForResult<CaptchaResult>('action', 'code');
  return async (params: CaptchaParams['params']): Promise<string | null> => {
    const { code } = await openForResult('Modal__Captcha', (thisRoute) => ({ params, prevRoute: thisRoute }));
    return code || null;
  };
}
