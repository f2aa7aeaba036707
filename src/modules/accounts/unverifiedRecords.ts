import { createFreshFetcher } from '@/core/reading/createFreshFetcher';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { parseResponse, withCrashReport } from '@/core/requests/parseResponse';
import { _delete, _get, _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { successResponseSchema } from '@/core/schemas/results';
import { store } from '@/core/store/store';
import { DoctorPatientsList } from '@/modules/queueTokens/doctorPatientsListSlice';

import { NAME } from './constants';
import { FetchAccountDetails } from './details';
import { ENDPOINTS } from './endpoints';
import { unverifiedResponseSchema } from './schemas';

/*
 * A clinic can create a patient record (a patient's data at one doctor) for the account's mobile number. The record
 * stays unverified until the patient adds it to the account or removes it.
 */

const unverifiedRecordsFetcher = createFreshFetcher();

const successResponse = { result: 1 };

export async function getUnverifiedTokens() {
  const fetchUnverified = () => _get(ENDPOINTS.unverifiedTokens).then(parseAs(unverifiedResponseSchema));
  const request = withCrashReport(`${NAME}_getUnverifiedTokens`, unverifiedRecordsFetcher.fetchFresh(fetchUnverified));
  const { tokens } = await request;
  store.dispatch(DoctorPatientsList.setUnverifiedTokens(tokens));
  return tokens;
}

/** Adds a record to the account if the last name and the birth date (MM-DD-YYYY) match the clinic's data. */
export async function bindUnverfiedToken(verification: { token: string; lastname: string; birthdate: string }) {
  const request = parseResponse(
    `${NAME}_bindUnverfiedToken`,
    _post(ENDPOINTS.bindUnverifiedToken, undefined, verification),
    successResponseSchema,
  );
  const getSuccessIfAdded = async () => {
    const { tokens } = await FetchAccountDetails();
    const isRecordAdded = tokens.some(({ token }) => token === verification.token);
    return isRecordAdded ? successResponse : undefined;
  };
  // The back end also rejects the request if an earlier attempt has already added the record.
  await checkOutcomeOnFailure(request, getSuccessIfAdded, { checkAfter: 'any failure' });
  // A pending fetch may still return the record as unverified.
  unverifiedRecordsFetcher.repeatPendingFetches();
  const { token, lastname: lastName } = verification;
  store.dispatch(DoctorPatientsList.setTokenAsVerified({ token, lastName }));
  return true;
}

export async function removeUnverifiedToken(token: string) {
  const request = parseResponse(
    `${NAME}_removeUnverifiedToken`,
    _delete(ENDPOINTS.removeUnverifiedToken(token)),
    successResponseSchema,
  );
  const getSuccessIfRemoved = async () => {
    const unverifiedRecords = await getUnverifiedTokens();
    const isRecordRemoved = !unverifiedRecords.some((patientRecord) => patientRecord.token === token);
    return isRecordRemoved ? successResponse : undefined;
  };
  // The back end also rejects the request if an earlier attempt has already removed the record.
  await checkOutcomeOnFailure(request, getSuccessIfRemoved, { checkAfter: 'any failure' });
  // A pending fetch may still return the removed record.
  unverifiedRecordsFetcher.repeatPendingFetches();
  store.dispatch(DoctorPatientsList.removeUnverifiedToken(token));
  return true;
}

/** Removes all unverified patient records. They stay in the store until they are fetched again. @unused */
export async function cancelVerifyTokens() {
  await parseResponse(`${NAME}_cancelVerifyTokens`, _delete(ENDPOINTS.cancelVerifyTokens), successResponseSchema);
  return true;
}
