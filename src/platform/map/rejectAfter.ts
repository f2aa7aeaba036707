/** The `code` with which a browser's location service reports a timeout. */
const timeoutCode = 3;

/** Returns a promise that rejects after this time, like a location service with a timeout. */
export const rejectAfter = (milliseconds: number) =>
  new Promise<never>((_, reject) => setTimeout(() => reject({ code: timeoutCode }), milliseconds));
