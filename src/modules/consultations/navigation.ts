import { getPhilippineToday } from '@/core/clock';
import { calendarDateFormat } from '@/core/dates/patterns';
import { toPhil } from '@/core/dates/philippineTime';
import type { CallRecord } from '@/core/navigation/callRecord';
import type { RouteArgs } from '@/core/navigation/Route';
import { navigationRef } from '@/core/navigation/references';
import type { Reminder } from '@/modules/appointmentConfirmations/schemas';
import { getRequestId } from '@/modules/appointments/eventsListSlice';
import type { AnyPerson } from '@/modules/queueTokens/people/userMaker';

import { type ConsultationDetailsParams, ScreenNames } from './routeNames';
import { getRecordToken } from './selectors';
import type { Consultation } from './types';

/** If the screen is already open, returns to it and adds the new params to its params. */
const navigationOptions = { pop: true, merge: true };

export function openConsultation(params: ConsultationDetailsParams): void {
  const { data: consultation, doctorData, patientData, usertag } = params;
  const { invitetoken, _computedEventType } = consultation;
  const token = getRecordToken(consultation);
  if (invitetoken) {
    navigationRef.navigate(ScreenNames.BookingInvite, { invitetoken });
    return;
  }
  if (_computedEventType === 'now' && token) {
    navigationRef.navigate(ScreenNames.ConsultationEventTypeNow, { token });
    return;
  }
  const detailsParams: ConsultationDetailsParams = {
    doctorID: doctorData?.id ?? '',
    usertag: doctorData?.usertag || usertag || '',
    doctorData,
    patientData,
    data: consultation,
  };
  navigationRef.navigate(ScreenNames.ConsultationDetails, detailsParams, navigationOptions);
}

export const isToday = ({ date }: Consultation): boolean =>
  toPhil(date, calendarDateFormat) === getPhilippineToday().format(calendarDateFormat);

/** Returns the route of an appointment that the clinic has accepted. */
export function getConsultationRoute(appointment: Consultation): RouteArgs {
  const token = getRecordToken(appointment) ?? '';
  const todaysAppointmentRoute: RouteArgs = [ScreenNames.ConsultationEventTypeNow, { token }];
  // The screen of today's appointment only needs a token, so open it if nothing else is known.
  if (!appointment.date) return todaysAppointmentRoute;
  return isToday(appointment) ? todaysAppointmentRoute : [ScreenNames.ConsultationDetails, { data: appointment }];
}

/** After the patient has rescheduled an appointment, its reminder's `apptid` is the ID of the new booking request. */
export const getNewRequest = ({ apptid: requestId, token }: Reminder): Consultation => ({
  requestid: requestId?.toString(),
  token,
});

export const getNewRequestParams = (reminder: Reminder): ConsultationDetailsParams => ({
  data: getNewRequest(reminder),
  usertag: reminder.doctorinfo?.usertag,
});

/** A new patient has no patient record yet, so the chat belongs to the booking request. */
export function getChatParams(consultation: Consultation, doctor?: AnyPerson, patient?: AnyPerson) {
  const selectedToken = getRecordToken(consultation);
  if (selectedToken) return { selectedToken };
  const requestToken = getRequestId(consultation);
  const { _eventType: listName } = consultation;
  // The list `newRequests` contains the requests of new patients. If the list is unknown, assume a new patient.
  const isNewPatient = !listName || listName === 'newRequests';
  if (!requestToken || !isNewPatient) return undefined;
  return { requestToken, doctor, patient, status: consultation.status };
}

export type ChatParams = ReturnType<typeof getChatParams>;

export function openChat(chatParams: ChatParams): void {
  if (!chatParams) return;
  const isChatOfBookingRequest = chatParams.requestToken !== undefined;
  if (isChatOfBookingRequest) {
    navigationRef.navigate('Flow__Chat/RequestChatScreen', chatParams, navigationOptions);
  } else {
    navigationRef.navigate('Flow__Chat/ChatScreen', chatParams, navigationOptions);
  }
}

export const joinCall = (call?: CallRecord) =>
  navigationRef.navigate('Flow__Calls/Conference', { ...call, fromSession: true });
