import { isOutage } from '@/core/requests/RequestFailure';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { verifyAndGetTokenDetails } from '../service';

const isArchived = ({ token }: TokenObject) => token in store.getState().DoctorPatientsList.merged;

/**
 * Creates a handler for `catch`. Use this handler for a request that fetches a list from a patient record (a patient's
 * data at one doctor), such as the record's files. If the clinic has archived or merged the record, the back end
 * rejects the request. The promise then resolves with `undefined`. All other failures are thrown again.
 */
export const ignoreIfArchived =
  (patientRecord: TokenObject) =>
  async (failure: unknown): Promise<undefined> => {
    if (isOutage(failure)) throw failure;
    // Fetch the record's details again, because the clinic may have archived the record just now.
    if (!isArchived(patientRecord)) await verifyAndGetTokenDetails(patientRecord).catch(() => {});
    if (!isArchived(patientRecord)) throw failure;
  };
