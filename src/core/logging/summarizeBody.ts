const outcomes = ['result', 'status', 'statusCode'];

/** Requests and replies speak of people's health: a report tells the outcome and which fields were filled. */
export function summarizeBody(body: unknown): unknown {
  if (Array.isArray(body)) return { entries: body.length };
  if (typeof body !== 'object' || body === null) return typeof body;
  const filled = Object.entries(body).filter(([, value]) => value != null && value !== '');
  return {
    ...Object.fromEntries(filled.filter(([name, value]) => outcomes.includes(name) && typeof value === 'number')),
    fields: filled.map(([name]) => name),
  };
}
