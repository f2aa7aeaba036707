import { readAs } from '@/core/requests/readAs';
import { reported } from '@/core/requests/reported';
import { _post } from '@/core/requests/requests';
import { id, number, optional, recordOf } from '@/core/requests/shapes';

import { ENDPOINTS } from './endpoints';

/** What an invite code stands for; the reply's other fields are those of a link. */
const inviteReply = recordOf({ result: number, token: optional(id) });

/** Asks which patient record an invite code belongs to: `result` 1 and its `token` when there is one. */
export const resolveDynamicLink = (code: string) =>
  reported(
    'DynamicLinksService/DynamicLinkResolve',
    _post(ENDPOINTS.inviteCode, undefined, { code }).then(readAs(inviteReply)),
  );
