import { isOutage } from '@/core/requests/RequestFailure';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { verifyAndGetTokenDetails } from '../service';

const isArchived = ({ token }: TokenObject) => token in store.getState().DoctorPatientsList.merged;

/**
 * For `catch`, where a list of a patient record is read: the back end may refuse each list of an archived or merged one,
 * and then nothing is missing. An outage remains a failure.
 */
export const unlessArchived =
  (record: TokenObject) =>
  async (failure: unknown): Promise<undefined> => {
    if (isOutage(failure)) throw failure;
    // The clinic may have done it just now.
    if (!isArchived(record)) await verifyAndGetTokenDetails(record).catch(() => {});
    if (!isArchived(record)) throw failure;
  };
