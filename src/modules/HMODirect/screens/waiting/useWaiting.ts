import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useIsFocused } from '@/core/hooks/useIsFocused';
import { StackActions } from '@/core/navigation/StackActions';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { store } from '@/core/store/store';
import { AppointmentStatusKeys } from '@/modules/appointments/constants';
import { EventsList, getRequestId } from '@/modules/appointments/eventsListSlice';
import { isFinalStatus } from '@/modules/appointments/groups/stages';
import { selectUpcomingAppointments } from '@/modules/appointments/groups/upcomingAppointments';
import { useOnCallConnected } from '@/modules/calls/useOnCallConnected';
import { getConsultationRoute } from '@/modules/consultations/navigation';
import { isSamePerson } from '@/modules/queueTokens/people/patientNames';

import { demoPrefix } from '../../constants';
import { useQueueRequest } from '../../tracker/HMODirectProvider';
import { isCallFor, type RequestRecord, wasCancelled } from '../../tracker/Tracker';

const todayOf = (token: string) => selectUpcomingAppointments(store.getState().EventsList, token).today;

type Seen = { token?: string; record?: RequestRecord };

/**
 * The patient record whose visit today came of the request, and otherwise the one with the newest visit to its doctor.
 * Where a visit doesn't name its request, its patient tells.
 */
function visitOf({ token: request, record = {} }: Seen): { token?: string; isCertain: boolean } {
  const { data, doctors, patients } = store.getState().DoctorPatientsList;
  const doctor = Object.values(doctors).find(({ usertag }) => usertag && usertag === record.usertag);
  const order = (token: string) => todayOf(token)?.VXRequestID ?? 0;
  const tokens = Object.values(doctor?.patients ?? {})
    .filter(todayOf)
    .sort((a, b) => order(b) - order(a));
  const cameOfIt = tokens.find((token) => {
    const id = getRequestId(todayOf(token) ?? {});
    return id ? id === request : isSamePerson(patients[data[token]?.patient ?? ''] ?? {}, record);
  });
  return { token: cameOfIt ?? tokens[0], isCertain: Boolean(cameOfIt) };
}

/** The clinic's list, as last read, may still have the patient wait. */
function noteEnd(token: string, ending?: string): void {
  const now = todayOf(token);
  const status = AppointmentStatusKeys.find((key) => key === ending);
  if (now && isFinalStatus(status))
    store.dispatch(EventsList.multipleToken__addToAll({ [token]: { now: { ...now, status } } }));
}

export function useWaiting({ partnercode: partnerCode, requesttoken }: RouteParams['hmodirect/waiting']) {
  const navigation = useNavigation();
  const isFocused = useIsFocused();
  const { tracker, requestToken, record, isSettled, isStale } = useQueueRequest(partnerCode, 7500, requesttoken);
  // Both outlast the request, and decide the way out.
  const seen = useRef<Seen>({});
  seen.current = { token: requestToken ?? seen.current.token, record: record ?? seen.current.record };
  const isOver = !requestToken || Boolean(record?.hasEnded);

  // The day's visit, which opens after the call, goes on from here.
  useOnCallConnected(isCallFor(record), useOwnScreen().close);

  // Not from under a call: that would close the call's screen instead.
  useEffect(() => {
    if (!isOver || !isFocused) return;
    const ended = tracker.state.value.rtDetails[seen.current.token ?? ''];
    const { token, isCertain } = visitOf(seen.current);
    if (!token || wasCancelled(ended)) return navigation.goBack();
    // Another one of the family may still wait in truth, or have had a visit on another day.
    if (isCertain) noteEnd(token, ended?.pqeData?.status);
    const visit = isCertain ? todayOf(token) : undefined;
    navigation.dispatch(StackActions.replace(...getConsultationRoute({ ...visit, token })));
  }, [isOver, isFocused, navigation, tracker]);

  const [cancel, isCancelling] = useAsyncAction(async () => {
    if (!requestToken) return;
    if (requestToken.startsWith(demoPrefix)) return tracker.focus(partnerCode, null);
    await tracker.cancel({ partnerCode, requestToken });
  });

  return { record, isSettled, isStale, isOver, wasFound: Boolean(seen.current.token), cancel, isCancelling };
}
