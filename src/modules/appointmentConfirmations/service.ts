import { ObservableValue } from '@/core/contextStore';
import { _delete, _get, _post, type ApiResponse } from '@/core/requests/requests';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { parseAs } from '@/core/schemas/parseAs';
import { successResponseSchema } from '@/core/schemas/results';

import { ENDPOINTS } from './endpoints';
import { type ReminderStatus, statusResponseSchema, type UnclaimedRecord, unclaimedResponseSchema } from './schemas';

const asStatus = (reply: ApiResponse): ReminderStatus => {
  const { confirmationstatus, extradata } = parseAs(statusResponseSchema)(reply);
  return { ...extradata, confirmationstatus };
};

/** Where a clinic's reminder of an appointment stands. */
export const getApptConfirmationStatus = (reminderId?: string): Promise<ReminderStatus> =>
  _get(ENDPOINTS.apptConfirmationStatus(reminderId), undefined, {}, false).then(asStatus);

/** What has come of the patient's answers, by reminder: a screen that is still open has read it before. */
export const answered = new ObservableValue<Record<string, ReminderStatus | undefined>>({});

export const storeReminderAnswer = (reminderId: string, answer?: ReminderStatus) =>
  answered.set({ ...answered.value, [reminderId]: answer });

/** The same for a screen. The clinic may ask once more, as after it has refused another day: then no old answer counts. */
export async function fetchReminder(reminderId: string): Promise<ReminderStatus> {
  const answer = answered.value[reminderId];
  const reminder = await getApptConfirmationStatus(reminderId);
  const isAskedAnew = reminder.confirmationstatus === 'pending' && answer === answered.value[reminderId];
  if (answer && isAskedAnew) storeReminderAnswer(reminderId, undefined);
  return reminder;
}

/**
 * Answers a reminder, and gives the answer that counts: the other parent may have been first. With "reject" the last
 * argument tells whether a new date was looked for in vain.
 */
export const postApptConfirmationStatus = (
  reminderId: string,
  patientresponse: 'confirm' | 'reject',
  failedreschedule?: boolean,
): Promise<ReminderStatus> =>
  verifyOnFailure(
    _post(ENDPOINTS.apptConfirmationStatus(reminderId), undefined, { patientresponse, failedreschedule }).then(
      asStatus,
    ),
    () => findAnswered(reminderId),
    'any failure',
  );

/** The reminder, if it is answered: nobody can answer it twice. */
export async function findAnswered(reminderId: string) {
  const found = await getApptConfirmationStatus(reminderId);
  return found.confirmationstatus === 'pending' ? undefined : found;
}

/** The clinics' records that reminders are about and that the account hasn't claimed yet. */
export const getUnverifiedTokens = (): Promise<UnclaimedRecord[]> =>
  _get(ENDPOINTS.unverifiedTokens, undefined, {}, false)
    .then(parseAs(unclaimedResponseSchema))
    .then(({ data }) => data);

/** Refuses all of them. */
export const deleteUnverifiedTokens = () => _delete(ENDPOINTS.unverifiedTokens).then(parseAs(successResponseSchema));
