import { isResponseOK } from './isResponseOK';
import type { RequestFailure } from './RequestFailure';
import type { Reply } from './requests';
import type { Shape } from './shapes';

/**
 * Types a reply where it comes in: `_get(path`/doctor/${tag}`).then(readAs(doctorReply))`.
 * One of another shape, or without status 200 and a body, is a failure like any other.
 */
export const readAs =
  <Value>(shape: Shape<Value>) =>
  (reply: Reply): Value => {
    const value = isResponseOK(reply) ? shape(reply.data) : undefined;
    if (value !== undefined) return value;
    const failure: RequestFailure = {
      ...reply,
      _message: 'BAD_RESPONSE',
      _isCancel: false,
      _TARGURL: reply.config.url,
    };
    throw failure;
  };
