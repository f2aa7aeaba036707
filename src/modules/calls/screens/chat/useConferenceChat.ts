import { useMemo, useRef, useState } from 'react';

import { isAllowedByTime } from '@/core/dates/staleness';
import { useAfter } from '@/core/hooks/timers';
import { store } from '@/core/store/store';
import { channelIDCreator } from '@/modules/messaging/channels';
import { MessagesNotLoaded } from '@/modules/messaging/kit/ChatFrame';
import { asPatient } from '@/modules/messaging/kit/personas';
import { getMessages, getMessages__isAllowedError } from '@/modules/messaging/service';
import { useChatItems, useMarkingAsRead } from '@/modules/messaging/useChannel';
import { useRecordPeople } from '@/modules/queueTokens/people/useRecordPeople';
import { userMaker } from '@/modules/queueTokens/people/userMaker';
import { useReconnected } from '@/modules/realtime/SocketContext';

import { DEFAULT_TEST_MODE_CHANNEL, patientID } from '../../constants';
import { useRTCSelector } from '../../layer/contexts';
import { useCallRecord } from '../useCallRecord';
import { useSending } from './useSending';

const setUpPause = 500;

export function useConferenceChat(params: RouteParams['Flow__Calls/ConferenceChat']) {
  const { channel: channelid = '', testMode = false, messageFetchSuccess } = params;
  const token = testMode ? DEFAULT_TEST_MODE_CHANNEL : (params.token ?? '');
  const record = useCallRecord(token, testMode);
  const channel = channelIDCreator.session(token, channelid);
  const profiles = useProfiles(token);
  const [ready, setReady] = useState(false);
  const [refreshing, setRefreshing] = useState(false);
  const [hasFailed, setFailed] = useState(false);
  const lastFetch = () => store.getState().Chat.lastFetch[channel];
  const lastManualRefresh = useRef(lastFetch());
  useMarkingAsRead(channel);

  const fetch = (isForced: boolean) => {
    if (testMode || (refreshing && !isForced)) return;
    setRefreshing(true);
    getMessages({
      type: 'session',
      token: record,
      channel: channelid,
      isAllowed: isForced || isAllowedByTime(1, 5)(lastManualRefresh.current, lastFetch()),
      config: {
        success() {
          lastManualRefresh.current = Date.now();
          setFailed(false);
        },
        catch: (failure) => getMessages__isAllowedError(failure) || setFailed(true),
        finally() {
          setRefreshing(false);
          setReady(true);
        },
      },
    });
  };
  useReconnected(() => fetch(true));
  useAfter(setUpPause, () => (testMode || messageFetchSuccess ? setReady(true) : fetch(true)));

  return {
    ready,
    title: testMode ? { name: 'Test Call' } : profiles.doctor,
    chat: {
      ...{ token, profiles, refreshing, chatItems: useChatItems(channel) },
      manualRefresh: () => fetch(hasFailed),
      renderEmpty: hasFailed ? MessagesNotLoaded : undefined,
    },
    toolbar: { tokenObject: record, ...useSending({ record, token, channelid, username: profiles.patient.name }) },
  };
}

/** Whoever else is in the call is known by the back end's id. */
function useProfiles(token: string) {
  const { doctor, patient } = useRecordPeople(token);
  const participants = useRTCSelector((state) =>
    state.connectionState === 'CONNECTED' ? state.participantInfo : null,
  );
  return useMemo(() => {
    const others = Object.entries(participants ?? {}).filter(([id]) => id !== patientID);
    return {
      ...Object.fromEntries(
        others.map(([id, { name, avatar }]) => [
          id,
          userMaker({ id, name, avatar: typeof avatar === 'string' ? avatar : null }),
        ]),
      ),
      doctor: userMaker(doctor),
      patient: { ...asPatient(userMaker(patient)), hideName: true },
    };
  }, [participants, doctor, patient]);
}
