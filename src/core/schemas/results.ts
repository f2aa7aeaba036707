import { number, objectOf, oneOf } from './schema';

/** The `result` of a reply that tells of success; with any other one the reply is a failure. */
export const success = oneOf(1);

/** A reply that says no more than that. */
export const successResponseSchema = objectOf({ result: success });

/** A reply whose result the caller judges. */
export const resultResponseSchema = objectOf({ result: number });
