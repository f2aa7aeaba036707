import { useMemo } from 'react';

import { useHasElapsed } from '@/core/hooks/timers';
import { channelIDCreator } from '@/modules/messaging/channels';
import { createPatientProfile } from '@/modules/messaging/kit/personas';
import { useNewestMessages } from '@/modules/messaging/kit/useChatFetching';
import { useChatItems, useMarkAsRead } from '@/modules/messaging/useChannel';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { userMaker } from '@/modules/queueTokens/people/userMaker';

import { DEFAULT_TEST_MODE_CHANNEL, patientID } from '../../constants';
import { useRTCSelector } from '../../videoCall/contexts';
import { useRequiredPatientRecord } from '../useRequiredPatientRecord';
import { useSessionMessageSending } from './useSessionMessageSending';

/** For this time after opening, the chat only shows that it is loading. */
const openingDelayMs = 500;

export function useConferenceChat(params: RouteParams['Flow__Calls/ConferenceChat']) {
  const { channel: sessionId = '', testMode: isTestCall = false, messageFetchSuccess: areMessagesFetched } = params;
  const recordToken = isTestCall ? DEFAULT_TEST_MODE_CHANNEL : (params.token ?? '');
  const patientRecord = useRequiredPatientRecord(recordToken, { isTestCall });
  const chatKey = channelIDCreator.session(recordToken, sessionId);
  const doctorAndPatient = useDoctorAndPatient(recordToken);
  const profiles = useChatProfiles(doctorAndPatient);
  useMarkAsRead(chatKey);
  const hasDelayElapsed = useHasElapsed(openingDelayMs);
  // The call's screen has usually fetched the messages.
  const mustFetchMessages = !isTestCall && !areMessagesFetched;
  const { isSettled: hasTriedToFetch, chatProps } = useNewestMessages(
    { type: 'session', token: patientRecord, channel: sessionId },
    { enabled: mustFetchMessages && hasDelayElapsed, refetchOnReconnectAndFocus: !isTestCall },
  );
  const chatItems = useChatItems(chatKey);
  const sendingProps = useSessionMessageSending({
    patientRecord,
    recordToken,
    sessionId,
    patientName: doctorAndPatient.patient?.name,
  });

  return {
    // The fetch only starts after the delay.
    ready: mustFetchMessages ? hasTriedToFetch : hasDelayElapsed,
    headerProfile: isTestCall ? { name: 'Test Call' } : profiles.doctor,
    chat: { token: recordToken, profiles, chatItems, chatProps: isTestCall ? undefined : chatProps },
    toolbar: { tokenObject: patientRecord, ...sendingProps },
  };
}

/** Returns the profile of each sender in the chat. The keys are "doctor", "patient" and the other senders' user ids. */
function useChatProfiles({ doctor, patient }: ReturnType<typeof useDoctorAndPatient>) {
  const participantInfo = useRTCSelector((state) =>
    state.connectionState === 'CONNECTED' ? state.participantInfo : null,
  );
  return useMemo(() => {
    const participantProfiles: Record<string, ReturnType<typeof userMaker>> = {};
    for (const [id, { name, avatar }] of Object.entries(participantInfo ?? {})) {
      if (id === patientID) continue;
      const pictureUrl = typeof avatar === 'string' ? avatar : null;
      participantProfiles[id] = userMaker({ id, name, avatar: pictureUrl });
    }
    return {
      ...participantProfiles,
      doctor: userMaker(doctor),
      patient: { ...createPatientProfile(userMaker(patient)), hideName: true },
    };
  }, [participantInfo, doctor, patient]);
}
