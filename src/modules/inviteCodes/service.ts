import { parseResponse } from '@/core/requests/parseResponse';
import { _post } from '@/core/requests/requests';
import { id, number, objectOf, optional } from '@/core/schemas/schema';

import { ENDPOINTS } from './endpoints';

/**
 * The parsed response also contains the fields that aren't listed here. `useInviteCode` copies all fields into a URL.
 */
const inviteResponseSchema = objectOf({ result: number, token: optional(id) });

/** Finds the patient record of an invite code. With `result` 1, the `token` of the response identifies the record. */
export const resolveDynamicLink = (code: string) =>
  parseResponse(
    'DynamicLinksService/DynamicLinkResolve',
    _post(ENDPOINTS.inviteCode, undefined, { code }),
    inviteResponseSchema,
  );
