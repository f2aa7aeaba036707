import type { Context } from 'hono';

import { httpError } from './errorResponses.ts';

/** These fields of a call's body, each as a text without blanks around it; empty where it is missing or no text. */
export async function parseTexts<Name extends string>(call: Context, ...names: Name[]): Promise<Record<Name, string>> {
  const body = await parseBody(call);
  const textOf = (value: unknown) => (typeof value === 'string' ? value.trim() : '');
  return Object.fromEntries(names.map((name) => [name, textOf(body[name])])) as Record<Name, string>;
}

/** The whole body as a record; empty where there is none. */
export async function parseBody(call: Context): Promise<Record<string, unknown>> {
  const body: unknown = JSON.parse((await call.req.text()) || '{}');
  return body && typeof body === 'object' ? (body as Record<string, unknown>) : {};
}

/** The body of a handle that changes a record; refuses one that changes nothing or names another field. */
export async function parseChanges(call: Context, known: string[]): Promise<Record<string, unknown>> {
  const changes = await parseBody(call);
  const names = Object.keys(changes);
  if (names.length && names.every((name) => known.includes(name))) return changes;
  throw httpError(400, `This changes one or more of: ${known.join(', ')}.`);
}
