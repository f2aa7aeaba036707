import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { toInstant } from '@/core/dates/instants';
import { fromPhilMoment } from '@/core/dates/philippineTime';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { logEvent } from '@/core/logging/logging';
import { returnTo } from '@/core/navigation/returnTo';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { retryWithTimeout } from '@/core/reading/retry';
import { getValidRecord } from '@/modules/accounts/validRecord';
import { bookAppointmentByToken } from '@/modules/appointments/booking';
import { PaymentModes } from '@/modules/appointments/constants';
import { refetchAppointments } from '@/modules/appointments/lists';
import { BookAppointmentResults } from '@/modules/appointments/resultCodes';
import { getReplacementParams } from '@/modules/consultations/navigation';
import { ScreenNames } from '@/modules/consultations/routeNames';

import type { ReminderStatus } from '../../schemas';
import { findAnswered, postApptConfirmationStatus, storeReminderAnswer } from '../../service';
import { preferredTimeAt } from './preferredTimes';
import { tell } from './useRemindedClinic';

export type Params = RouteParams[typeof ScreenNames.ApptConfirmationCancelOrReschedule];

const { SUCCESS, PAYMENT_REQUIRED, PATIENT_MATCH__SUCCESS } = BookAppointmentResults;
const booked: unknown[] = [SUCCESS, PAYMENT_REQUIRED, PATIENT_MATCH__SUCCESS];

const sources = { rescheduled: 'Reschedule', rejected: 'Cancel' };
type Answer = keyof typeof sources;
/** `isUnpaid`: the new request goes to the clinic only once its fee is paid. */
type Answered = ReminderStatus & { isUnpaid?: boolean };

/** The two answers to a reminder. Only one of them is on its way at a time. */
export function useAnswers({ reminderID, visit, prevState }: Params, reminder: ReminderStatus) {
  const { token, apptdate, queuedate, accesstoken, clinicinfo, doctorinfo } = reminder;
  const navigation = useNavigation();
  const route = useRoute();
  const ownScreen = useOwnScreen();
  const [sending, setSending] = useState<Answer>();

  const [send] = useAsyncAction(async (status: Answer, request: () => Promise<Answered | undefined>) => {
    setSending(status);
    const answer = await request().catch(() => undefined);
    setSending(undefined);
    if (answer?.confirmationstatus === status) logEvent('appt_confirmation')({ source: sources[status] });
    if (answer) {
      storeReminderAnswer(reminderID, answer);
      const record = getValidRecord(token);
      if (record) refetchAppointments(record);
    }
    const date = apptdate ?? queuedate;
    logEvent('appt_confirmation_answer')({ token, date, selectedDoctor: doctorinfo?.usertag, status });

    if (!(await waitForFocus(route))) return;
    if (!answer) return tell();
    if (answer.isUnpaid)
      return ownScreen.replace(ScreenNames.ConsultationDetails, getReplacementParams({ ...reminder, ...answer }));
    if (!returnTo(prevState, { reminderID })) navigation.goBack();
  });
  usePreventLeaving(Boolean(sending));

  return {
    sending,
    cancel: (afterFailedReschedule: boolean) =>
      send('rejected', () => postApptConfirmationStatus(reminderID, 'reject', afterFailedReschedule)),
    reschedule: (day: string, timePlace: number) =>
      send('rescheduled', async () => {
        const body = {
          clinicid: clinicinfo?.clinicid ?? '',
          date: fromPhilMoment(toInstant(day)).toISOString(),
          preferredtime: preferredTimeAt(timePlace),
          virtualconsult: !!visit.virtualconsult,
          chiefcomplaint: 'Rescheduled appointment',
          paymentmode: PaymentModes.direct,
        };
        const reply = await bookAppointmentByToken(body, { apptconfirmationtoken: accesstoken }).catch(() => undefined);
        if (!reply || !booked.includes(reply.result)) return retryWithTimeout(() => findAnswered(reminderID));
        const isUnpaid = reply.result === PAYMENT_REQUIRED;
        // The response may omit the request ID. The reminder names the new request, too.
        const findRequestId = () => findAnswered(reminderID).then((answer) => answer?.apptid);
        const apptid = reply.requestid ?? (await retryWithTimeout(findRequestId).catch(() => undefined));
        return { confirmationstatus: 'rescheduled', apptid, isUnpaid };
      }),
  };
}
