import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';

/** Thrown by a route or handle that can't do what is asked. */
export const httpError = (status: 400 | 403 | 404 | 409, message: string) => new HTTPException(status, { message });

/** A route that throws: a refusal it meant, a body that is no JSON, or a mistake in the sandbox. */
export function respondToError(failure: Error, call: Context): Response {
  if (failure instanceof HTTPException) return call.json({ message: failure.message }, failure.status);
  if (failure instanceof SyntaxError) return call.json({ message: `No JSON: ${failure.message}` }, 400);
  console.error(`The sandbox failed at ${call.req.method} ${call.req.url}:`, failure);
  return call.json({ message: String(failure) }, 500);
}

export const respondNotFound = (call: Context): Response =>
  call.json({ message: `The sandbox knows no ${call.req.method} ${call.req.url}` }, 404);
