import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { useOnePress } from '@/core/hooks/useOnePress';
import { useStillOpen } from '@/core/hooks/useStillOpen';
import { logEvent } from '@/core/logging/logging';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { isOutage } from '@/core/requests/RequestFailure';
import { tellError } from '@/core/snackbar/tell';
import { store } from '@/core/store/store';
import { RESULT_CLAIM_REQUEST } from '@/modules/accounts/constants';
import { ScreenNames as AccountScreens } from '@/modules/accounts/routeNames';
import { useRecordClaim } from '@/modules/accounts/useRecordClaim';
import { AppointmentData } from '@/modules/appointments/provider/AppointmentData';
import type { GroupedAppointments } from '@/modules/appointments/types';
import { ScreenNames } from '@/modules/consultations/routeNames';
import { ScreenNames as InviteCodeScreens } from '@/modules/inviteCodes/routeNames';
import { verifyAndGetTokenDetails } from '@/modules/queueTokens/service';
import { Language } from '@/texts/Language';

import type { UnclaimedRecord } from '../../replies';
import { getApptConfirmationStatus, getUnverifiedTokens } from '../../service';

type Params = RouteParams[typeof ScreenNames.ApptConfirmationIntermediary];

const unknownError = 'An unknown error occurred.';
const wordsFor = (failure: unknown) => (isOutage(failure) ? unknownError : 'Appointment not found.');

const tell = (message: string) => tellError(message, { fallbackToRoot: true });
const logRedirect = (source: string) => logEvent('appt_confirmation_redirect')({ source });

/** A record's appointments are listed only once its doctor is known, and a reminder may be what starts the app. */
function knowPeopleOf(token: string) {
  const { Account, DoctorPatientsList } = store.getState();
  const record = Account.details.validTokenObjectsByToken[token];
  if (!record || DoctorPatientsList.data[token]) return;
  return new Promise<void>((resolve) =>
    verifyAndGetTokenDetails(record, { sharedToken: 'reminder', finally: resolve }),
  );
}

/** Leads on to the reminded appointment where the account can see it; else it gives the records that wait. */
export function useUnclaimedRecords({ reminderid, unverifiedTokens, apptConfirmationToken }: Params = {}) {
  const ownScreen = useOwnScreen();
  const stillOpen = useStillOpen();
  const { func__Abort, func__UndoAbort, func__FetchFromToken } = AppointmentData.useValue();
  const [records, setRecords] = useState<UnclaimedRecord[]>();

  function leave(message?: string) {
    if (!stillOpen()) return;
    if (message) tell(message);
    ownScreen.close();
  }

  function show(found: UnclaimedRecord[]) {
    if (!found.length) return leave();
    logRedirect('View Unclaimed Tokens');
    setRecords(found);
  }
  const fetchRecords = () => getUnverifiedTokens().then(show, (failure) => leave(wordsFor(failure)));

  async function findAppointment(token: string) {
    func__Abort();
    await knowPeopleOf(token);
    const groups = await new Promise<GroupedAppointments | undefined>((resolve) =>
      func__FetchFromToken(token, { success: resolve, catch: () => resolve(undefined) }),
    );
    func__UndoAbort();
    return groups?.combined.find((appointment) => appointment.reminderid === reminderid);
  }

  async function follow(reminderID: string) {
    const status = await getApptConfirmationStatus(reminderID).catch(() => undefined);
    if (!status) return leave(unknownError);
    const { token } = status;
    const data = token && (await findAppointment(token));
    if (!stillOpen()) return;
    if (!token || !data) return fetchRecords();

    logRedirect('View Consultation Details');
    if (data._computedEventType === 'now')
      ownScreen.replace(ScreenNames.ConsultationEventTypeNow, { token, reminderID });
    else ownScreen.replace(ScreenNames.ConsultationDetails, { data, usertag: status.doctorinfo?.usertag, reminderID });
  }

  const start = useEffectEvent(() => {
    if (reminderid) return follow(reminderid);
    if (unverifiedTokens?.length) return show(unverifiedTokens);
    if (!apptConfirmationToken) return leave();
    logRedirect('Token Claimed');
    return fetchRecords();
  });
  useEffect(() => void start(), []);
  return records;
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
