import { getTokenOfPatient } from '@/modules/queueTokens/people/patientKey';

import { isNewPatient } from '../answers';
import { PageIDs } from '../constants';
import { generateBookingPayload__Account, generateBookingPayload__Token, type Origin } from '../payloads';
import type { BookingHost, BookingItems, SharedData } from '../types';
import type { Known } from './known';

/** What the form holds, less what was answered on a way that the patient has since left. */
export function answersIn({ data, steps, sharedData }: BookingHost['state']): BookingItems {
  const hasLetterPage = steps.some(({ id }) => id === PageIDs.healthCard);
  return {
    ...data,
    healthCard: sharedData.formConfiguration.isHMOBooking ? data.healthCard : { ...data.healthCard, value: '' },
    loaDetails: hasLetterPage ? data.loaDetails : { ...data.loaDetails, value: null },
  };
}

/** The patient's record at the doctor; none for a new patient. */
export const tokenIn = (answers: BookingItems) =>
  isNewPatient(answers) ? undefined : getTokenOfPatient(answers.patientProfile.value ?? '');

export const originOf = ({ inviteData }: SharedData, { params, session }: Known): Origin => ({
  invitetoken: inviteData?.invitetoken,
  referrer: params._referrer,
  session,
});

/**
 * The booking's body, with the record of a patient whom the doctor knows; or else the word by which a crash report names
 * what is missing.
 */
export function requestOf(answers: BookingItems, shared: SharedData, known: Known) {
  const origin = originOf(shared, known);
  const token = tokenIn(answers);
  if (token === undefined) {
    const { usertag, formConfiguration } = shared;
    if (!usertag) return 'bailUsertag';
    return { body: generateBookingPayload__Account(answers, usertag, formConfiguration, origin), record: undefined };
  }
  const record = known.account.validTokenObjectsByToken[token];
  if (!record?.accesstoken || !record.verified) return 'bailToken';
  return { body: generateBookingPayload__Token(answers, origin), record };
}
