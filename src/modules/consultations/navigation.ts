import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import type { CallRecord } from '@/core/navigation/callRecord';
import type { RouteArgs } from '@/core/navigation/Route';
import { navigationRef } from '@/core/navigation/references';
import type { ReminderStatus } from '@/modules/appointmentConfirmations/schemas';
import { getRequestId } from '@/modules/appointments/eventsListSlice';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

import { type ConsultationDetailsParams, ScreenNames } from './routeNames';
import { getPatientToken } from './selectors';
import type { Consultation } from './types';

const inOpenScreen = { pop: true, merge: true };

/** Opens the screen that fits a card: the invitation, today's queue, or the details. */
export function openConsultation({ data, doctorData, patientData, usertag }: ConsultationDetailsParams): void {
  const token = getPatientToken(data);
  if (data.invitetoken) navigationRef.navigate(ScreenNames.BookingInvite, { invitetoken: data.invitetoken });
  else if (data._computedEventType === 'now' && token)
    navigationRef.navigate(ScreenNames.ConsultationEventTypeNow, { token });
  else {
    const doctor = { doctorID: doctorData?.id ?? '', usertag: doctorData?.usertag || usertag || '' };
    navigationRef.navigate(ScreenNames.ConsultationDetails, { ...doctor, doctorData, patientData, data }, inOpenScreen);
  }
}

export const isToday = ({ date }: Consultation): boolean =>
  toPhil(date, calendarDateFormat) === getPhilippineToday().format(calendarDateFormat);

/** The screen of a visit that has ended. After midnight the one for today's doesn't know it any more, but finds others. */
export const getConsultationRoute = (visit: Consultation): RouteArgs =>
  !visit.date || isToday(visit)
    ? [ScreenNames.ConsultationEventTypeNow, { token: getPatientToken(visit) ?? '' }]
    : [ScreenNames.ConsultationDetails, { data: visit }];

/** The parameters of the request that has taken the place of a reminded visit. */
export const getReplacementParams = ({ apptid, token, doctorinfo }: ReminderStatus): ConsultationDetailsParams => ({
  data: { requestid: apptid?.toString(), token },
  usertag: doctorinfo?.usertag,
});

/** The parameters of the chat with the doctor: the patient record's, or a new patient's request's own. */
export function chatOf(record: Consultation, doctor?: AnyPerson, patient?: AnyPerson) {
  const selectedToken = getPatientToken(record);
  if (selectedToken) return { selectedToken };
  const requestToken = getRequestId(record);
  const isNew = (record._eventType ?? 'newRequests') === 'newRequests';
  return requestToken && isNew ? { requestToken, doctor, patient, status: record.status } : undefined;
}

export function openChat(chat: ReturnType<typeof chatOf>): void {
  if (chat?.selectedToken !== undefined) navigationRef.navigate('Flow__Chat/ChatScreen', chat, inOpenScreen);
  else if (chat) navigationRef.navigate('Flow__Chat/RequestChatScreen', chat, inOpenScreen);
}

export const joinCall = (call?: CallRecord) =>
  navigationRef.navigate('Flow__Calls/Conference', { ...call, fromSession: true });
