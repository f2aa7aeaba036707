/** Whether the status is 200 and there is a body. Falsy values such as '', 0 and false are bodies too. */
export const isResponseOK = (response?: { status?: number; data?: unknown } | null): boolean =>
  response?.status === 200 && response.data != null;
