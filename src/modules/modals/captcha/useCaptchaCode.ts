import { useNavigateForResult } from '@/core/navigation/useNavigateForResult';

import type { CaptchaParams, CaptchaResult } from './types';

/**
 * Some requests must contain the code of a solved captcha. This hook returns a function that opens the captcha and
 * resolves with the code, or with null if the patient leaves without one:
 *
 * `const captchatoken = await getCaptchaCode({ action: 'login' }); if (!captchatoken) return;`
 */
export function useCaptchaCode() {
  // The captcha sets the route params `action` and `code` on this screen. `openForResult` returns and clears both.
  const openForResult = useNavigateForResult<CaptchaResult>('action', 'code');
  return async (params: CaptchaParams['params']): Promise<string | null> => {
    const { code } = await openForResult('Modal__Captcha', (currentRoute) => ({ params, prevRoute: currentRoute }));
    return code || null;
  };
}
