import { useNavigation } from '@react-navigation/native';
import { useCallback, useEffect, useEffectEvent } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { logEvent } from '@/core/logging/logging';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { useRead } from '@/core/reading/useRead';
import { isOutage, rethrowOutage } from '@/core/requests/RequestFailure';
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

import type { ReminderStatus, UnclaimedRecord } from '../../schemas';
import { getApptConfirmationStatus, getUnverifiedTokens } from '../../service';

type Params = RouteParams[typeof ScreenNames.ApptConfirmationIntermediary];

const unknownError = 'An unknown error occurred.';
const wordsFor = (failure: unknown) => (isOutage(failure) ? unknownError : 'Appointment not found.');

const tell = (message: string) => showError(message, { fallbackToRoot: true });
const logRedirect = (source: string) => logEvent('appt_confirmation_redirect')({ source });

type Found = {
  records?: UnclaimedRecord[];
  visit?: AppointmentRecord;
  status?: Partial<ReminderStatus>;
  problem?: string;
};

/** The reminded visit where the account can see it, else the records that wait. */
async function follow(
  { reminderid, unverifiedTokens, apptConfirmationToken }: NonNullable<Params>,
  findVisits: (token: string) => Promise<AppointmentRecord[]>,
): Promise<Found> {
  if (reminderid) {
    const status = await getApptConfirmationStatus(reminderid).catch(rethrowOutage);
    if (!status) return { problem: unknownError };
    const visits = (status.token && (await findVisits(status.token).catch(rethrowOutage))) || [];
    // A visit that was moved may be listed no more.
    const visit =
      visits.find((one) => one.reminderid === reminderid) ??
      visits.find((one) => getAppointmentId(one) === String(status.apptid));
    if (visit) return { visit, status };
  } else if (unverifiedTokens?.length) return { records: unverifiedTokens };
  else if (!apptConfirmationToken) return {};

  const records = await getUnverifiedTokens().catch(rethrowOutage);
  // A reminder whose day is over would else open nothing, without a word.
  if (!records || (reminderid && !records.length)) return { problem: 'Appointment not found.' };
  return records.length ? { records } : {};
}

/** Leads on to the reminded visit; else it gives the records that wait. */
export function useUnclaimedRecords(params: Params = {}) {
  const { reminderid: reminderID, unverifiedTokens, apptConfirmationToken } = params;
  const ownScreen = useOwnScreen();
  const { func__Abort, func__UndoAbort, func__FetchFromToken } = AppointmentData.useValue();

  const findVisits = useCallback(
    async (token: string) => {
      func__Abort();
      try {
        // Its appointments are listed only once its doctor is known, and a reminder may be what starts the app.
        if (!store.getState().DoctorPatientsList.data[token]) await fetchDoctorAndPatient(token);
        return (await func__FetchFromToken(token)).combined;
      } finally {
        func__UndoAbort();
      }
    },
    [func__Abort, func__UndoAbort, func__FetchFromToken],
  );
  // Not all of the parameters: what a captcha answers comes among them.
  const {
    value: found,
    hasFailed,
    refresh,
  } = useRead(
    () => follow({ reminderid: reminderID, unverifiedTokens, apptConfirmationToken }, findVisits),
    [reminderID, unverifiedTokens, apptConfirmationToken, findVisits],
  );
  const records = found?.records;

  const goOn = useEffectEvent(({ visit: data, status: { token = '', doctorinfo } = {}, problem }: Found) => {
    if (!data) {
      if (problem) tell(problem);
      return ownScreen.close();
    }
    logRedirect('View Consultation Details');
    if (data._computedEventType === 'now')
      ownScreen.replace(ScreenNames.ConsultationEventTypeNow, { token, reminderID });
    else ownScreen.replace(ScreenNames.ConsultationDetails, { data, usertag: doctorinfo?.usertag, reminderID });
  });
  useEffect(() => {
    if (found && !found.records) goOn(found);
  }, [found]);

  const isAfterClaim = !reminderID && !unverifiedTokens?.length && !!apptConfirmationToken;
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

  const [verify] = useAsyncAction(async (token: string) => {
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
