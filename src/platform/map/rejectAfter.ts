/** The `code` with which a browser's location service reports a timeout. */
const timeoutCode = 3;

/** Returns a promise that rejects after this time, with the same `code` as a timeout of the location service. */
export const rejectAfter = (milliseconds: number) =>
  new Promise<never>((_, reject) => setTimeout(() => reject({ code: timeoutCode }), milliseconds));
