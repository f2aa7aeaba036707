import { isOutage } from '@/core/requests/RequestFailure';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';

import { verifyAndGetTokenDetails } from '../service';

const isArchived = ({ token }: TokenObject) => token in store.getState().DoctorPatientsList.merged;

/**
 * Creates a `catch` handler for requests that fetch the files, messages or appointments of a patient record (a
 * patient's data at one doctor). If the clinic has archived or merged the record, the back end rejects these requests,
 * and the handler returns `undefined`. The handler throws all other failures again.
 */
export const ignoreIfArchived =
  (patientRecord: TokenObject) =>
  async (failure: unknown): Promise<undefined> => {
    if (isOutage(failure)) throw failure;
    // Fetch the record's details again, because the clinic may have archived the record just now.
    if (!isArchived(patientRecord)) await verifyAndGetTokenDetails(patientRecord).catch(() => {});
    if (!isArchived(patientRecord)) throw failure;
  };
