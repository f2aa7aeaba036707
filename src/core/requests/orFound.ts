import { isOutage } from './RequestFailure';

/** An answer can be lost although the write was done. So after an outage `look` fetches what it would have made. */
export const orFound = <Done>(write: Promise<Done>, look: () => Promise<Done | undefined>): Promise<Done> =>
  write.catch(async (failure) => {
    const found = isOutage(failure) ? await look().catch(() => undefined) : undefined;
    if (!found) throw failure;
    return found;
  });
