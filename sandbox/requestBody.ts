import type { Context } from 'hono';

import { httpError } from './errorResponses.ts';

/** Reads and trims text fields of a request's body. Returns '' for a field that is missing or isn't a text. */
export async function parseTexts<Name extends string>(
  context: Context,
  ...names: Name[]
): Promise<Record<Name, string>> {
  const body = await parseBody(context);
  const toText = (value: unknown) => (typeof value === 'string' ? value.trim() : '');
  return Object.fromEntries(names.map((name) => [name, toText(body[name])])) as Record<Name, string>;
}

/** Reads the JSON object in a request's body. Returns an empty object if there is none. */
export async function parseBody(context: Context): Promise<Record<string, unknown>> {
  const body: unknown = JSON.parse((await context.req.text()) || '{}');
  return body && typeof body === 'object' ? (body as Record<string, unknown>) : {};
}

/**
 * Reads the fields that a request to /control changes. Rejects the request if its body is empty, or if it contains a
 * field that can't be changed.
 */
export async function parseChanges(context: Context, changeableFields: string[]): Promise<Record<string, unknown>> {
  const changes = await parseBody(context);
  const names = Object.keys(changes);
  const isValid = names.length > 0 && names.every((name) => changeableFields.includes(name));
  if (!isValid) throw httpError(400, `Send one or more of these fields: ${changeableFields.join(', ')}.`);
  return changes;
}
