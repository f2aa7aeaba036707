/** Status 200 with a body, be it an empty text, 0 or false. */
export const isResponseOK = (response?: { status?: number; data?: unknown } | null): boolean =>
  response?.status === 200 && response.data != null;
