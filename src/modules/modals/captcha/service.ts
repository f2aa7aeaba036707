import { parseResponse } from '@/core/requests/parseResponse';
import { _post } from '@/core/requests/requests';
import { objectOf, id as parseId, type Schema } from '@/core/schemas/schema';

const nonEmptyId: Schema<string> = (input) => parseId(input) || undefined;
const validateResponseSchema = objectOf({ token: nonEmptyId });

/** Sends the token of a solved captcha to the back end. Returns the code that the next request must contain. */
export async function AccountValidate(captchaToken: string): Promise<string> {
  const body = { agent: 'mobile', captchatoken: captchaToken };
  const request = _post('/patient/account/login/validate', undefined, body, { timeoutSeconds: 35 });
  const response = await parseResponse('AccountValidate', request, validateResponseSchema);
  return response.token;
}
