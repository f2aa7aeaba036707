import type { Context } from 'hono';
import { HTTPException } from 'hono/http-exception';

/** Creates an error that a route throws to respond with this status and message. */
export const httpError = (status: 400 | 403 | 404 | 409, message: string) => new HTTPException(status, { message });

/**
 * Responds after a route has thrown an error: an HTTP error, a syntax error in the request's JSON, or a bug in the
 * sandbox.
 */
export function respondToError(error: Error, context: Context): Response {
  if (error instanceof HTTPException) return context.json({ message: error.message }, error.status);
  if (error instanceof SyntaxError) return context.json({ message: `Invalid JSON: ${error.message}` }, 400);
  console.error(`Error in the sandbox at ${context.req.method} ${context.req.url}:`, error);
  return context.json({ message: String(error) }, 500);
}

export const respondNotFound = (context: Context): Response =>
  context.json({ message: `The sandbox has no route for ${context.req.method} ${context.req.url}` }, 404);
