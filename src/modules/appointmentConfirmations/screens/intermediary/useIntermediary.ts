import { useNavigation } from '@react-navigation/native';
import { useEffect } from 'react';

import { useOnePress } from '@/core/hooks/useOnePress';
import { useStillOpen } from '@/core/hooks/useStillOpen';
import { logEvent } from '@/core/logging/logging';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { mayStillCome } from '@/core/reading/persist';
import { useRead } from '@/core/reading/useRead';
import { isOutage } from '@/core/requests/RequestFailure';
import { tellError } from '@/core/snackbar/tell';
import { store } from '@/core/store/store';
import { RESULT_CLAIM_REQUEST } from '@/modules/accounts/constants';
import { ScreenNames as AccountScreens } from '@/modules/accounts/routeNames';
import { useRecordClaim } from '@/modules/accounts/useRecordClaim';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import type { AppointmentRecord } from '@/modules/appointments/types';
import { ScreenNames } from '@/modules/consultations/routeNames';
import { ScreenNames as InviteCodeScreens } from '@/modules/inviteCodes/routeNames';
import { fetchPeopleOf } from '@/modules/queueTokens/service';
import { Language } from '@/texts/Language';

import type { ReminderStatus } from '../../replies';
import { getApptConfirmationStatus, getUnverifiedTokens } from '../../service';

type Params = RouteParams[typeof ScreenNames.ApptConfirmationIntermediary];

const unknownError = 'An unknown error occurred.';
const wordsFor = (failure: unknown) => (isOutage(failure) ? unknownError : 'Appointment not found.');

const tell = (message: string) => tellError(message, { fallbackToRoot: true });
const logRedirect = (source: string) => logEvent('appt_confirmation_redirect')({ source });

/** Leads on to the reminded appointment where the account can see it; else it gives the records that wait. */
export function useUnclaimedRecords({ reminderid, unverifiedTokens = [], apptConfirmationToken }: Params = {}) {
  const ownScreen = useOwnScreen();
  const stillOpen = useStillOpen();
  const { func__Abort, func__UndoAbort, func__FetchFromToken } = AppointmentData.useValue();

  function leave(message?: string) {
    if (!stillOpen()) return;
    if (message) tell(message);
    ownScreen.close();
  }

  /** What was out of reach is asked for again; only a refusal ends the way. */
  const orLeave = (message: string) => (failure: unknown) => {
    if (mayStillCome(failure)) throw failure;
    leave(message);
  };

  async function findAppointment(token: string) {
    func__Abort();
    try {
      // Its appointments are listed only once its doctor is known, and a reminder may be what starts the app.
      if (!store.getState().DoctorPatientsList.data[token]) await fetchPeopleOf(token);
      const { combined } = await func__FetchFromToken(token);
      return combined.find((appointment) => appointment.reminderid === reminderid);
    } catch (failure) {
      // Else the record isn't the account's.
      if (mayStillCome(failure)) throw failure;
      return undefined;
    } finally {
      func__UndoAbort();
    }
  }

  function open(data: AppointmentRecord, { token = '', doctorinfo }: ReminderStatus) {
    if (!stillOpen()) return;
    logRedirect('View Consultation Details');
    const reminderID = reminderid;
    if (data._computedEventType === 'now')
      ownScreen.replace(ScreenNames.ConsultationEventTypeNow, { token, reminderID });
    else ownScreen.replace(ScreenNames.ConsultationDetails, { data, usertag: doctorinfo?.usertag, reminderID });
  }

  async function findRecords() {
    if (reminderid) {
      const status = await getApptConfirmationStatus(reminderid).catch(orLeave(unknownError));
      if (!status) return;
      const appointment = status.token && (await findAppointment(status.token));
      if (appointment) return open(appointment, status);
    } else if (unverifiedTokens.length) return unverifiedTokens;
    else if (!apptConfirmationToken) return leave();

    const found = await getUnverifiedTokens().catch(orLeave('Appointment not found.'));
    return found?.length ? found : leave();
  }
  const { value: records, hasFailed, refresh } = useRead(findRecords);

  const isAfterClaim = !reminderid && !unverifiedTokens.length && !!apptConfirmationToken;
  useEffect(() => {
    if (isAfterClaim) logRedirect('Token Claimed');
  }, [isAfterClaim]);
  useEffect(() => {
    if (records) logRedirect('View Unclaimed Tokens');
  }, [records]);
  return { records, hasFailed, refresh };
}

/** Leads to the one-time code of one record, or says why there is none. */
export function useVerify() {
  const navigation = useNavigation();
  const { claim } = useRecordClaim({ action: 'claimcheck', checksFirst: true });

  const [verify] = useOnePress(async (token: string) => {
    const outcome = await claim(() => token);
    if (outcome.end === 'failed') return tell(wordsFor(outcome.failure));
    if (outcome.end === 'accepted')
      return navigation.navigate(AccountScreens.OTPScreen, { type: 'claim', token, apptConfirmationToken: token });
    if (outcome.end !== 'refused') return;
    if (outcome.result === RESULT_CLAIM_REQUEST.TOKEN_CLAIMED)
      navigation.navigate(InviteCodeScreens.ClaimedInviteCode, { token });
    else tell(outcome.result === RESULT_CLAIM_REQUEST.NO_CONTACTDETAILS ? Language.get('txt600') : 'Invalid code');
  });
  return verify;
}
