import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { logEvent } from '@/core/logging/logging';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { useQuery } from '@/core/reading/useQuery';
import { isOutage, rethrowIfOutage } from '@/core/requests/RequestFailure';
import { showError } from '@/core/snackbar/showMessage';
import { store } from '@/core/store/store';
import { RESULT_CLAIM_REQUEST } from '@/modules/accounts/constants';
import { ScreenNames as AccountScreens } from '@/modules/accounts/routeNames';
import { useRecordClaim } from '@/modules/accounts/useRecordClaim';
import { getAppointmentId } from '@/modules/appointments/eventsListSlice';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { ScreenNames } from '@/modules/consultations/routeNames';
import { ScreenNames as InviteCodeScreens } from '@/modules/inviteCodes/routeNames';
import { fetchDoctorAndPatient } from '@/modules/queueTokens/service';
import { Language } from '@/texts/Language';

import type { Reminder, UnverifiedRecord } from '../../schemas';
import { getApptConfirmationStatus, getUnverifiedTokens } from '../../service';

type Params = RouteParams[typeof ScreenNames.ApptConfirmationIntermediary];
type FetchAppointments = (recordToken: string) => Promise<AppointmentRecord[]>;

const unknownErrorMessage = 'An unknown error occurred.';
const notFoundMessage = 'Appointment not found.';

const showPersistentError = (message: string) => showError(message, { fallbackToRoot: true });
const logRedirect = (source: string) => logEvent('appt_confirmation_redirect')({ source });

/**
 * What the patient sees after opening a reminder: its appointment, or patient records that the patient can claim (add
 * to the account). If both are missing, the screen closes, and a snackbar shows `errorMessage`.
 */
type ReminderTarget = {
  appointment?: AppointmentRecord;
  reminder?: Reminder;
  unverifiedRecords?: UnverifiedRecord[];
  errorMessage?: string;
};

/**
 * Finds out where a reminder leads. If the patient hasn't opened a reminder, `reminderid` is missing, and the screen
 * gets one of these route params instead:
 *
 * - `unverifiedTokens`: the unverified records that the Home screen has fetched. The result contains these records.
 * - `apptConfirmationToken`: the token of the record that the account has just claimed. The result contains the
 *   unverified records that remain.
 */
async function findReminderTarget(
  { reminderid, unverifiedTokens, apptConfirmationToken }: NonNullable<Params>,
  fetchAppointments: FetchAppointments,
): Promise<ReminderTarget> {
  if (!reminderid && unverifiedTokens?.length) return { unverifiedRecords: unverifiedTokens };
  if (!reminderid && !apptConfirmationToken) return {};

  if (reminderid) {
    const reminder = await getApptConfirmationStatus(reminderid).catch(rethrowIfOutage);
    if (!reminder) return { errorMessage: unknownErrorMessage };
    const appointment = await findAppointment(reminderid, reminder, fetchAppointments);
    if (appointment) return { appointment, reminder };
  }

  const unverifiedRecords = await getUnverifiedTokens().catch(rethrowIfOutage);
  if (unverifiedRecords?.length) return { unverifiedRecords };
  const hasClaimedLastRecord = unverifiedRecords && !reminderid;
  if (hasClaimedLastRecord) return {};
  return { errorMessage: notFoundMessage };
}

async function findAppointment(reminderid: string, reminder: Reminder, fetchAppointments: FetchAppointments) {
  if (!reminder.token) return undefined;
  const appointments = await fetchAppointments(reminder.token).catch(rethrowIfOutage);
  if (!appointments) return undefined;
  const remindedAppointment = appointments.find((appointment) => appointment.reminderid === reminderid);
  if (remindedAppointment) return remindedAppointment;
  // If the patient has moved the appointment, the reminder contains the ID of the new appointment.
  return appointments.find((appointment) => getAppointmentId(appointment) === String(reminder.apptid));
}

/**
 * Opens the reminder's appointment if `params` contains a reminder ID and the appointment exists. Otherwise, returns
 * the patient records that the patient can add to the account.
 */
export function useUnverifiedRecords(params: Params = {}) {
  const { reminderid: reminderID, unverifiedTokens, apptConfirmationToken } = params;
  const reminderScreen = useScreenActions();
  const { func__Abort: stopRefresh, func__UndoAbort: allowRefresh, func__FetchFromToken } = AppointmentData.useValue();

  const fetchAppointments = useCallback(
    async (recordToken: string) => {
      stopRefresh();
      try {
        // `func__FetchFromToken` omits appointments whose doctor isn't in the store.
        const isDoctorStored = Boolean(store.getState().DoctorPatientsList.data[recordToken]);
        if (!isDoctorStored) await fetchDoctorAndPatient(recordToken);
        const { combined } = await func__FetchFromToken(recordToken);
        return combined;
      } finally {
        allowRefresh();
      }
    },
    [stopRefresh, allowRefresh, func__FetchFromToken],
  );
  // Don't depend on `params`, because a solved captcha changes it and would repeat the query.
  const query = useQuery(
    () => findReminderTarget({ reminderid: reminderID, unverifiedTokens, apptConfirmationToken }, fetchAppointments),
    [reminderID, unverifiedTokens, apptConfirmationToken, fetchAppointments],
  );
  const target = query.value;
  const unverifiedRecords = target?.unverifiedRecords;

  const leaveScreen = useEffectEvent(({ appointment, reminder, errorMessage }: ReminderTarget) => {
    if (!appointment) {
      if (errorMessage) showPersistentError(errorMessage);
      return reminderScreen.close();
    }
    logRedirect('View Consultation Details');
    const { token: recordToken = '', doctorinfo } = reminder ?? {};
    if (appointment._computedEventType === 'now') {
      reminderScreen.replace(ScreenNames.ConsultationEventTypeNow, { token: recordToken, reminderID });
    } else {
      const usertag = doctorinfo?.usertag;
      reminderScreen.replace(ScreenNames.ConsultationDetails, { data: appointment, usertag, reminderID });
    }
  });
  useEffect(() => {
    if (target && !target.unverifiedRecords) leaveScreen(target);
  }, [target]);

  const hasJustClaimedRecord = !reminderID && !unverifiedTokens?.length && !!apptConfirmationToken;
  useEffect(() => {
    if (hasJustClaimedRecord) logRedirect('Token Claimed');
  }, [hasJustClaimedRecord]);
  useEffect(() => {
    if (unverifiedRecords) logRedirect('View Unclaimed Tokens');
  }, [unverifiedRecords]);
  return { unverifiedRecords, hasFailed: query.hasFailed, refresh: query.refresh };
}

/**
 * Returns a function that requests a code for a patient record, and opens the screen for the code. With the code, the
 * patient adds the record to the account.
 */
export function useClaimRequest() {
  const navigation = useNavigation();
  const { claim: requestClaim } = useRecordClaim({ action: 'claimcheck', shouldCheckIfClaimable: true });

  const [requestClaimAndContinue] = useAsyncAction(async (recordToken: string) => {
    // `requestClaim` expects a function, because the screen for invite codes fetches the token after the captcha. Here,
    // the token is already known.
    const getToken = () => recordToken;
    const outcome = await requestClaim(getToken);
    switch (outcome.status) {
      case 'accepted':
        return navigation.navigate(AccountScreens.OTPScreen, {
          type: 'claim',
          token: recordToken,
          apptConfirmationToken: recordToken,
        });
      case 'refused':
        return handleRefusal(outcome.result, recordToken);
      case 'failed':
        return showPersistentError(isOutage(outcome.failure) ? unknownErrorMessage : notFoundMessage);
      case 'noCaptcha':
      case 'noAccount':
      case 'left':
        // The patient has closed the captcha, signed out or left the screen, so there is no error to show.
        return undefined;
    }
  });

  function handleRefusal(result: number, recordToken: string) {
    if (result === RESULT_CLAIM_REQUEST.TOKEN_CLAIMED) {
      return navigation.navigate(InviteCodeScreens.ClaimedInviteCode, { token: recordToken });
    }
    const hasNoContactDetails = result === RESULT_CLAIM_REQUEST.NO_CONTACTDETAILS;
    showPersistentError(hasNoContactDetails ? Language.get('txt600') : 'Invalid code');
  }
  return requestClaimAndContinue;
}
