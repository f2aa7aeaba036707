/*
 * Posts a token record to `/details`, checks the reply against a shape in which `doctor` may be
 * absent, and passes the promise to `settle` with the caller's callbacks.
 */
import { readAs } from '@/core/requests/readAs';
import { _post } from '@/core/requests/requests';
import { type Callbacks, settle } from '@/core/requests/settle';
import { optional, recordOf, type Shaped, text } from '@/core/requests/shapes';
import type { TokenObject } from '@/core/tokenObject';

const detailsReply = recordOf({ doctor: optional(recordOf({ id: text })) });

export const verifyAndGetTokenDetails = (
  record: TokenObject,
  callbacks: Callbacks<Shaped<typeof detailsReply>> & { sharedToken?: string },
) => settle(_post('/details', record).then(readAs(detailsReply)), callbacks);
