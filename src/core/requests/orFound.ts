import { persist, within } from '../reading/persist';
import { isOutage } from './RequestFailure';

/** What has cut off the answer may last a little longer, and a look takes seconds on a slow line. */
export const lookPatiently = <Found>(look: () => Promise<Found>) => persist(look, within(10_000));

/**
 * An answer can be lost although the write was done. So after an outage `look` fetches what it would have made, or
 * tells whether it was done. Where the back end refuses to do it twice, a refusal can mean the same.
 */
export const orFound = <Done>(
  write: Promise<Done>,
  look: () => Promise<Done | undefined>,
  after: 'outage' | 'any failure' = 'outage',
): Promise<Done> =>
  write.catch(async (failure) => {
    const isDoubtful = after === 'any failure' || isOutage(failure);
    const found = isDoubtful ? await lookPatiently(look).catch(() => undefined) : undefined;
    if (!found) throw failure;
    return found;
  });
