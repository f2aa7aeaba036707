/** Rejects after so long, with the code that location services give for a time-out. */
export const rejectAfter = (milliseconds: number) =>
  new Promise<never>((_, reject) => setTimeout(() => reject({ code: 3 }), milliseconds));
