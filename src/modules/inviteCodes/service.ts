import { parseResponse } from '@/core/requests/parseResponse';
import { _post } from '@/core/requests/requests';
import { id, number, objectOf, optional } from '@/core/schemas/schema';

import { ENDPOINTS } from './endpoints';

/** What an invite code stands for; the reply's other fields are those of a link. */
const inviteResponseSchema = objectOf({ result: number, token: optional(id) });

/** Asks which patient record an invite code belongs to: `result` 1 and its `token` when there is one. */
export const resolveDynamicLink = (code: string) =>
  parseResponse(
    'DynamicLinksService/DynamicLinkResolve',
    _post(ENDPOINTS.inviteCode, undefined, { code }),
    inviteResponseSchema,
  );
