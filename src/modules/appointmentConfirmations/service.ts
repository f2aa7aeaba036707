import { ObservableValue } from '@/core/contextStore';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { _delete, _get, _post, type ApiResponse } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import { successResponseSchema } from '@/core/schemas/results';

import { ENDPOINTS } from './endpoints';
import { type Reminder, statusResponseSchema, type UnverifiedRecord, unverifiedResponseSchema } from './schemas';

function parseReminder(response: ApiResponse): Reminder {
  const { confirmationstatus, extradata } = parseAs(statusResponseSchema)(response);
  return { ...extradata, confirmationstatus };
}

/** Sends a GET request that doesn't cancel an equal request in flight. */
function sendGetRequest(url: string) {
  const accountCredential = undefined;
  const requestOptions = {};
  const cancelDuplicates = false;
  return _get(url, accountCredential, requestOptions, cancelDuplicates);
}

/** Fetches a clinic's reminder of an appointment. */
export const getApptConfirmationStatus = (reminderId?: string): Promise<Reminder> =>
  sendGetRequest(ENDPOINTS.apptConfirmationStatus(reminderId)).then(parseReminder);

/**
 * The reminders that the patient has answered since the app started, by ID. Open screens show these reminders instead
 * of the unanswered versions that they fetched before.
 */
export const answeredReminders = new ObservableValue<Record<string, Reminder | undefined>>({});

export const storeAnsweredReminder = (reminderId: string, answeredReminder: Reminder) =>
  answeredReminders.set({ ...answeredReminders.value, [reminderId]: answeredReminder });

const removeAnsweredReminder = (reminderId: string) =>
  answeredReminders.set({ ...answeredReminders.value, [reminderId]: undefined });

/**
 * Fetches a reminder, and removes the patient's stored answer if the clinic asks for a new answer. This happens, for
 * example, if the clinic has rejected the patient's new date.
 */
export async function fetchReminder(reminderId: string): Promise<Reminder> {
  const previouslyAnsweredReminder = answeredReminders.value[reminderId];
  const reminder = await getApptConfirmationStatus(reminderId);
  const needsNewAnswer = reminder.confirmationstatus === 'pending';
  const hasAnsweredDuringFetch = answeredReminders.value[reminderId] !== previouslyAnsweredReminder;
  if (previouslyAnsweredReminder && needsNewAnswer && !hasAnsweredDuringFetch) removeAnsweredReminder(reminderId);
  return reminder;
}

/**
 * Sends the patient's answer to a reminder, and returns the updated reminder. Only the first answer counts, for example
 * if both parents of a child answer.
 *
 * `failedreschedule` is only for "reject". It is true if the patient wanted another date, but could not choose one.
 */
export const postApptConfirmationStatus = (
  reminderId: string,
  patientresponse: 'confirm' | 'reject',
  failedreschedule?: boolean,
): Promise<Reminder> => {
  const body = { patientresponse, failedreschedule };
  const request = _post(ENDPOINTS.apptConfirmationStatus(reminderId), undefined, body).then(parseReminder);
  const findAnsweredReminder = () => fetchCompletedReminder(reminderId);
  return checkOutcomeOnFailure(request, findAnsweredReminder, { checkAfter: 'any failure' });
};

/** Fetches a reminder. Returns `undefined` while the reminder is waiting for the patient's answer. */
export async function fetchCompletedReminder(reminderId: string): Promise<Reminder | undefined> {
  const reminder = await getApptConfirmationStatus(reminderId);
  return reminder.confirmationstatus === 'pending' ? undefined : reminder;
}

/** Fetches the patient records that have a reminder from a clinic but aren't in the account yet. */
export const getUnverifiedTokens = (): Promise<UnverifiedRecord[]> =>
  sendGetRequest(ENDPOINTS.unverifiedTokens)
    .then(parseAs(unverifiedResponseSchema))
    .then(({ data }) => data);

/** Tells the back end that the patient doesn't want to add the records of `getUnverifiedTokens` to the account. */
export const deleteUnverifiedTokens = () => _delete(ENDPOINTS.unverifiedTokens).then(parseAs(successResponseSchema));
