import { parseResponse } from '@/core/requests/parseResponse';
import { _post } from '@/core/requests/requests';
import { id, number, objectOf, optional } from '@/core/schemas/schema';

import { ENDPOINTS } from './endpoints';

/** The response can have more fields than these two. `useInviteCode` copies all of them into a URL. */
const inviteResponseSchema = objectOf({ result: number, token: optional(id) });

/** Finds the patient record for an invite code. If `result` is 1, `token` identifies this record. */
export const resolveDynamicLink = (code: string) =>
  parseResponse(
    'DynamicLinksService/DynamicLinkResolve',
    _post(ENDPOINTS.inviteCode, undefined, { code }),
    inviteResponseSchema,
  );
