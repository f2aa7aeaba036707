/** Rejects after so long, with the code that location services give for a time-out. */
export const timedOut = (milliseconds: number) =>
  new Promise<never>((_, reject) => setTimeout(() => reject({ code: 3 }), milliseconds));
