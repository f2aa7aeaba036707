const resultFields = ['result', 'status', 'statusCode'];

/**
 * Summarizes the body of a request or a response for a crash report. Bodies can contain medical data, so the summary
 * has only the result codes and the names of the fields that are not empty.
 */
export function summarizeBody(body: unknown): unknown {
  if (Array.isArray(body)) return { entries: body.length };
  if (typeof body !== 'object' || body === null) return typeof body;
  const filledFields = Object.entries(body).filter(([, value]) => value != null && value !== '');
  const resultCodes = filledFields.filter(([name, value]) => resultFields.includes(name) && typeof value === 'number');
  return {
    ...Object.fromEntries(resultCodes),
    fields: filledFields.map(([name]) => name),
  };
}
