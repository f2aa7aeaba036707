import { id, recordOf } from '@/core/replies/shapes';
import { typedReply } from '@/core/requests/reported';
import { _post } from '@/core/requests/requests';

const validatedReply = recordOf({ token: (given) => id(given) || undefined });

/** Exchanges the answer to a captcha for the token that the next request carries. */
export async function AccountValidate(answer: string): Promise<string> {
  const body = { agent: 'mobile', captchatoken: answer };
  const request = _post('/patient/account/login/validate', undefined, body, { timeoutSeconds: 35 });
  const { token } = await typedReply('AccountValidate', request, validatedReply);
  return token;
}
