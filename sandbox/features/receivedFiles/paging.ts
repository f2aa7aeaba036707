import type { Context } from 'hono';

const pageSize = 20;

/** Returns the requested page. The `offset` in the query is a number of pages, not of items. */
export function getPage<Item>(context: Context, items: Item[]): Item[] {
  const pageNumber = Number(context.req.query('offset')) || 0;
  const start = pageNumber * pageSize;
  return items.slice(start, start + pageSize);
}
