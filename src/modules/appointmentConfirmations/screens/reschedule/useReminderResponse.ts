import { useNavigation, useRoute } from '@react-navigation/native';
import { useState } from 'react';

import { toInstant } from '@/core/dates/instants';
import { convertPhilippineTimeToUTC } from '@/core/dates/philippineTime';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { usePreventLeaving } from '@/core/hooks/usePreventLeaving';
import { logEvent } from '@/core/logging/logging';
import { returnTo } from '@/core/navigation/returnTo';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { retryWithTimeout } from '@/core/reading/retry';
import { showError } from '@/core/snackbar/showMessage';
import { getPatientRecord } from '@/modules/accounts/patientRecord';
import { bookAppointmentByToken } from '@/modules/appointments/booking';
import { PaymentModes } from '@/modules/appointments/constants';
import { refetchAppointments } from '@/modules/appointments/lists';
import { BookAppointmentResults } from '@/modules/appointments/resultCodes';
import { getNewRequestParams } from '@/modules/consultations/navigation';
import { ScreenNames } from '@/modules/consultations/routeNames';

import type { Reminder } from '../../schemas';
import { fetchCompletedReminder, postApptConfirmationStatus, storeAnsweredReminder } from '../../service';
import { formatOptionForRequest } from './preferredTimes';

export type Params = RouteParams[typeof ScreenNames.ApptConfirmationCancelOrReschedule];

const { SUCCESS, PAYMENT_REQUIRED, PATIENT_MATCH__SUCCESS } = BookAppointmentResults;
const bookedResults: unknown[] = [SUCCESS, PAYMENT_REQUIRED, PATIENT_MATCH__SUCCESS];

/** The statuses that a reminder can get on this screen, with their names in analytics events. */
const analyticsSources = { rescheduled: 'Reschedule', rejected: 'Cancel' };
type ResponseStatus = keyof typeof analyticsSources;

/** `isUnpaid`: the patient has to pay the fee before the clinic receives the new booking request. */
type UpdatedReminder = Reminder & { isUnpaid?: boolean };

type NewAppointment = {
  date: string;
  /** An index of `PreferredTimeOptions`. */
  timeIndex: number;
};

/**
 * Returns functions that cancel or move the appointment of a reminder. Only one of these functions can run at a time.
 */
export function useReminderResponse({ reminderID, visit, prevState }: Params, reminder: Reminder) {
  const { token: recordToken, apptdate, queuedate, accesstoken, clinicinfo, doctorinfo } = reminder;
  const navigation = useNavigation();
  const route = useRoute();
  const rescheduleScreen = useScreenActions();
  /** The new status of the reminder, while the patient's response to the reminder is being sent. */
  const [pendingStatus, setPendingStatus] = useState<ResponseStatus>();

  const [sendResponse] = useAsyncAction(
    async (status: ResponseStatus, sendRequest: () => Promise<UpdatedReminder | undefined>) => {
      setPendingStatus(status);
      const updatedReminder = await sendRequest().catch(() => undefined);
      setPendingStatus(undefined);
      if (updatedReminder?.confirmationstatus === status) {
        logEvent('appt_confirmation')({ source: analyticsSources[status] });
      }
      if (updatedReminder) {
        storeAnsweredReminder(reminderID, updatedReminder);
        const patientRecord = getPatientRecord(recordToken);
        if (patientRecord) refetchAppointments(patientRecord);
      }
      const date = apptdate ?? queuedate;
      logEvent('appt_confirmation_answer')({ token: recordToken, date, selectedDoctor: doctorinfo?.usertag, status });

      const isFocused = await waitUntilFocusedOrClosed(route);
      if (!isFocused) return;
      if (!updatedReminder) return showError('An error has occurred.');
      if (updatedReminder.isUnpaid) {
        const newRequestParams = getNewRequestParams({ ...reminder, ...updatedReminder });
        return rescheduleScreen.replace(ScreenNames.ConsultationDetails, newRequestParams);
      }
      const hasReturned = returnTo(prevState, { reminderID });
      if (!hasReturned) navigation.goBack();
    },
  );
  usePreventLeaving(Boolean(pendingStatus));

  /**
   * Sends a booking request that is authorized with the reminder's access token. The back end then moves the reminder's
   * appointment instead of adding another appointment.
   */
  async function moveAppointment({ date, timeIndex }: NewAppointment): Promise<UpdatedReminder | undefined> {
    const body = {
      clinicid: clinicinfo?.clinicid ?? '',
      date: convertPhilippineTimeToUTC(toInstant(date)).toISOString(),
      preferredtime: formatOptionForRequest(timeIndex),
      virtualconsult: !!visit.virtualconsult,
      chiefcomplaint: 'Rescheduled appointment',
      paymentmode: PaymentModes.direct,
    };
    const response = await bookAppointmentByToken(body, { apptconfirmationtoken: accesstoken }).catch(() => undefined);
    const isBooked = response && bookedResults.includes(response.result);
    // Without a successful response, the updated reminder shows whether the appointment was moved.
    if (!isBooked) return retryWithTimeout(() => fetchCompletedReminder(reminderID));

    // If the response omits the ID of the new request, get the ID from the updated reminder.
    const fetchRequestID = async () => (await fetchCompletedReminder(reminderID))?.apptid;
    const apptid = response.requestid ?? (await retryWithTimeout(fetchRequestID).catch(() => undefined));
    return { confirmationstatus: 'rescheduled', apptid, isUnpaid: response.result === PAYMENT_REQUIRED };
  }

  return {
    pendingStatus,
    /**
     * `hasFailedReschedule` tells the back end why the patient cancels: the patient wanted another date, but the clinic
     * can't be booked.
     */
    cancelAppointment: ({ hasFailedReschedule }: { hasFailedReschedule: boolean }) =>
      sendResponse('rejected', () => postApptConfirmationStatus(reminderID, 'reject', hasFailedReschedule)),
    rescheduleAppointment: (newAppointment: NewAppointment) =>
      sendResponse('rescheduled', () => moveAppointment(newAppointment)),
  };
}
