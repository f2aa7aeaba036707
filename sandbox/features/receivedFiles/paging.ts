import type { Context } from 'hono';

const pageSize = 20;

/** `offset` counts pages here, not entries. */
export function pageOf<Entry>(call: Context, all: Entry[]): Entry[] {
  const start = (Number(call.req.query('offset')) || 0) * pageSize;
  return all.slice(start, start + pageSize);
}
