import { useMemo } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';
import { channelIDCreator } from '@/modules/messaging/channels';
import { toPatientPersona } from '@/modules/messaging/kit/personas';
import { useNewestPage } from '@/modules/messaging/kit/useChatFetching';
import { useChatItems, useMarkAsRead } from '@/modules/messaging/useChannel';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { userMaker } from '@/modules/queueTokens/people/userMaker';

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
  const people = useDoctorAndPatient(token);
  const profiles = useProfiles(people);
  useMarkAsRead(channel);
  const isSetUp = useHasElapsed(setUpPause);
  const isFetched = testMode || Boolean(messageFetchSuccess);
  const { hasFetched, list } = useNewestPage(
    { type: 'session', token: record, channel: channelid },
    { enabled: isSetUp && !isFetched, isLive: !testMode },
  );

  return {
    ready: isFetched ? isSetUp : hasFetched,
    title: testMode ? { name: 'Test Call' } : profiles.doctor,
    chat: {
      ...{ token, profiles, chatItems: useChatItems(channel) },
      list: testMode ? undefined : list,
    },
    toolbar: { tokenObject: record, ...useSending({ record, token, channelid, username: people.patient?.name }) },
  };
}

/** Whoever else is in the call is known by the back end's id. */
function useProfiles({ doctor, patient }: ReturnType<typeof useDoctorAndPatient>) {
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
      patient: { ...toPatientPersona(userMaker(patient)), hideName: true },
    };
  }, [participants, doctor, patient]);
}
