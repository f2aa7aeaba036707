/** The `code` with which a browser's location service reports a timeout. */
const timeoutCode = 3;

export const rejectAfter = (milliseconds: number) =>
  new Promise<never>((_, reject) => setTimeout(() => reject({ code: timeoutCode }), milliseconds));
