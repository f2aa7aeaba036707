import { number, objectOf, oneOf } from './schema';

/** The `result` of a successful response. Any other `result` makes the response invalid. */
export const success = oneOf(1);

/** For a successful response without any data. */
export const successResponseSchema = objectOf({ result: success });

/** For a response with any `result`. Code that uses this schema has to check the `result` itself. */
export const resultResponseSchema = objectOf({ result: number });
