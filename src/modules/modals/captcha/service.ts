import { parseResponse } from '@/core/requests/parseResponse';
import { _post } from '@/core/requests/requests';
import { id, objectOf } from '@/core/schemas/schema';

const validatedResponseSchema = objectOf({ token: (given) => id(given) || undefined });

/** Exchanges the answer to a captcha for the token that the next request carries. */
export async function AccountValidate(answer: string): Promise<string> {
  const body = { agent: 'mobile', captchatoken: answer };
  const request = _post('/patient/account/login/validate', undefined, body, { timeoutSeconds: 35 });
  const { token } = await parseResponse('AccountValidate', request, validatedResponseSchema);
  return token;
}
