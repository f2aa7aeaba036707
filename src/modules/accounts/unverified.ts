import { createReadGuard } from '@/core/reading/createReadGuard';
import { parseResponse, withCrashReport } from '@/core/requests/parseResponse';
import { _delete, _get, _post } from '@/core/requests/requests';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { parseAs } from '@/core/schemas/parseAs';
import { successResponseSchema } from '@/core/schemas/results';
import { store } from '@/core/store/store';
import { DoctorPatientsList } from '@/modules/queueTokens/doctorPatientsListSlice';

import { NAME } from './constants';
import { FetchAccountDetails } from './details';
import { ENDPOINTS } from './endpoints';
import { unverifiedResponseSchema } from './schemas';

const unverified = createReadGuard();

/** Fetches the records that clinics made for the account's number and that the patient hasn't taken over yet. */
export async function getUnverifiedTokens() {
  const ask = () => _get(ENDPOINTS.unverifiedTokens).then(parseAs(unverifiedResponseSchema));
  const { tokens } = await withCrashReport(`${NAME}_getUnverifiedTokens`, unverified.read(ask));
  store.dispatch(DoctorPatientsList.setUnverifiedTokens(tokens));
  return tokens;
}

/** Takes one over, if the patient's last name and birth date (MM-DD-YYYY) are those that the clinic noted. */
export async function bindUnverfiedToken(answer: { token: string; lastname: string; birthdate: string }) {
  await verifyOnFailure(
    parseResponse(
      `${NAME}_bindUnverfiedToken`,
      _post(ENDPOINTS.bindUnverifiedToken, undefined, answer),
      successResponseSchema,
    ),
    async () => {
      const { tokens } = await FetchAccountDetails();
      return tokens.some(({ token }) => token === answer.token) ? { result: 1 } : undefined;
    },
    'any failure',
  );
  unverified.invalidate();
  store.dispatch(DoctorPatientsList.setTokenAsVerified({ token: answer.token, lastName: answer.lastname }));
  return true;
}

/** Refuses one. */
export async function removeUnverifiedToken(token: string) {
  await verifyOnFailure(
    parseResponse(
      `${NAME}_removeUnverifiedToken`,
      _delete(ENDPOINTS.removeUnverifiedToken(token)),
      successResponseSchema,
    ),
    async () => {
      const waiting = await getUnverifiedTokens();
      return waiting.some((one) => one.token === token) ? undefined : { result: 1 };
    },
    'any failure',
  );
  unverified.invalidate();
  store.dispatch(DoctorPatientsList.removeUnverifiedToken(token));
  return true;
}

/** Refuses all of them. The store learns of it when they are next fetched. @unused */
export async function cancelVerifyTokens() {
  await parseResponse(`${NAME}_cancelVerifyTokens`, _delete(ENDPOINTS.cancelVerifyTokens), successResponseSchema);
  return true;
}
