import { useNavigation } from '@react-navigation/native';
import { useEffect, useRef } from 'react';

import { useInFront } from '@/core/hooks/useInFront';
import { useOnePress } from '@/core/hooks/useOnePress';
import { StackActions } from '@/core/navigation/StackActions';
import { store } from '@/core/store/store';
import { EventsList } from '@/modules/appointments/eventsListSlice';
import { isSamePerson } from '@/modules/queueTokens/people/patientNames';

import { demoPrefix } from '../../constants';
import { useQueueRequest } from '../../tracker/HMODirectProvider';
import { type RequestRecord, wasCancelled } from '../../tracker/Tracker';

type Seen = { token?: string; record?: RequestRecord };

/** Whether this patient record's visit today came of the request. Where the visit doesn't name it, its patient tells. */
function cameOf({ token: request, record = {} }: Seen, token: string): boolean {
  const { data, patients } = store.getState().DoctorPatientsList;
  const { requestid } = store.getState().EventsList.now[token] ?? {};
  return requestid ? requestid === request : isSamePerson(patients[data[token]?.patient ?? ''] ?? {}, record);
}

/** The patient record whose visit today came of the request, else the one with the newest visit to its doctor. */
function recordOfToday(seen: Seen): string | undefined {
  const { doctors } = store.getState().DoctorPatientsList;
  const { now } = store.getState().EventsList;
  const usertag = seen.record?.usertag;
  const doctor = Object.values(doctors).find((known) => usertag && known.usertag === usertag);
  const tokens = Object.values(doctor?.patients ?? {}).filter((token) => now[token]);
  const order = (token: string) => now[token]?.VXRequestID ?? 0;
  const newest = tokens.sort((a, b) => order(b) - order(a))[0];
  return tokens.find((token) => cameOf(seen, token)) ?? newest;
}

/** The clinic's list, as last read, may still have the patient wait. Another one of the family may do so in truth. */
function noteComplete(seen: Seen, token: string) {
  const now = store.getState().EventsList.now[token];
  if (now && cameOf(seen, token)) {
    store.dispatch(EventsList.multipleToken__addToAll({ [token]: { now: { ...now, status: 'Complete' } } }));
  }
}

export function useWaiting({ partnercode: partnerCode, requesttoken }: RouteParams['hmodirect/waiting']) {
  const navigation = useNavigation();
  const isInFront = useInFront();
  const { tracker, requestToken, record, hasTried, isOld } = useQueueRequest(partnerCode, 7500, requesttoken);
  // Both outlast the request, and decide the way out.
  const seen = useRef<Seen>({});
  seen.current = { token: requestToken ?? seen.current.token, record: record ?? seen.current.record };
  const isOver = !requestToken || Boolean(record?.hasEnded);

  // Not from under a call: that would close the call's screen instead.
  useEffect(() => {
    if (!isOver || !isInFront) return;
    const ended = tracker.state.value.rtDetails[seen.current.token ?? ''];
    const token = !wasCancelled(ended) && recordOfToday(seen.current);
    if (!token) return navigation.goBack();
    if (ended?.pqeData?.status === 'Complete') noteComplete(seen.current, token);
    navigation.dispatch(StackActions.replace('Flow__Appointments/ConsultationEventTypeNow', { token }));
  }, [isOver, isInFront, navigation, tracker]);

  const [cancel, isCancelling] = useOnePress(async () => {
    if (!requestToken) return;
    if (requestToken.startsWith(demoPrefix)) return tracker.focus(partnerCode, null);
    await tracker.cancel({ partnerCode, requestToken });
  });

  return { record, hasTried, isOld, isOver, wasFound: Boolean(seen.current.token), cancel, isCancelling };
}
