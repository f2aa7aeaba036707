import { parseResponse } from '@/core/requests/parseResponse';
import { _post } from '@/core/requests/requests';
import { id, number, objectOf, optional } from '@/core/schemas/schema';

import { ENDPOINTS } from './endpoints';

/**
 * The response can contain more fields. All fields become query parameters of the link that opens after the patient has
 * claimed the patient record.
 */
const inviteResponseSchema = objectOf({ result: number, token: optional(id) });

/** Finds the patient record of an invite code. With `result` 1, the `token` of the response identifies the record. */
export const resolveDynamicLink = (code: string) =>
  parseResponse(
    'DynamicLinksService/DynamicLinkResolve',
    _post(ENDPOINTS.inviteCode, undefined, { code }),
    inviteResponseSchema,
  );
