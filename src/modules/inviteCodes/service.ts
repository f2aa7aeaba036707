import { parseResponse } from '@/core/requests/parseResponse';
import { _post } from '@/core/requests/requests';
import { id, number, objectOf, optional } from '@/core/schemas/schema';

import { ENDPOINTS } from './endpoints';

/** Keeps all other fields of the response, because `useInviteCode` copies the whole response into a URL. */
const inviteResponseSchema = objectOf({ result: number, token: optional(id) });

/** Finds the patient record for an invite code. If `result` is 1, `token` identifies this record. */
export const resolveDynamicLink = (code: string) =>
  parseResponse(
    'DynamicLinksService/DynamicLinkResolve',
    _post(ENDPOINTS.inviteCode, undefined, { code }),
    inviteResponseSchema,
  );
