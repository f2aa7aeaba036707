export const logEvent =
  (_name: string) =>
  (_parameters?: Record<string, unknown>): Promise<void> =>
    Promise.resolve();

export const logCrash =
  (_tag: string, _message = '') =>
  (_failure?: unknown, _extras?: unknown): Promise<void> =>
    Promise.resolve();
