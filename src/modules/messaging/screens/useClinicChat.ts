import { useMemo } from 'react';

import { getCurrentTime } from '@/core/clock';
import { useHasElapsed } from '@/core/hooks/timers';
import { useQuery } from '@/core/reading/useQuery';
import { usePatientRecord } from '@/modules/accounts/patientRecord';
import { useChatClosure } from '@/modules/queueTokens/people/useChatClosure';
import { useDoctorAndPatient } from '@/modules/queueTokens/people/useDoctorAndPatient';
import { userMaker } from '@/modules/queueTokens/people/userMaker';
import { verifyAndGetTokenDetails } from '@/modules/queueTokens/service';

import { createClinicChannel, isAnnouncementChat } from '../channels';
import { createGreeting, createPatientProfile, createSecretaryProfile, UserAvatars } from '../kit/personas';
import { screenOpeningDelayMs, useNewestMessages, useOlderPages } from '../kit/useChatFetching';
import { useMessageSending } from '../kit/useMessageSending';
import { createMessage, sendMessage } from '../sendMessage';
import { useMarkAsRead } from '../useChannel';

/** How long the chat only shows the stored messages before it fetches new ones. */
const firstFetchDelayMs = 2500;

/** The data of the chat with a clinic. `token` identifies the patient's record at one doctor. */
export function useClinicChat(params: RouteParams['Flow__Chat/ChatScreen']) {
  const { selectedToken: token = '' } = params;
  const channel = createClinicChannel(token);
  const tokenObject = usePatientRecord(token);
  const storedDoctorAndPatient = useDoctorAndPatient(token);
  const doctor: typeof params.doctor = params.doctor ?? storedDoctorAndPatient.doctor;
  const patient: typeof params.patient = params.patient ?? storedDoctorAndPatient.patient;
  const closureReason = useChatClosure(token, doctor);

  const hasRecord = Boolean(tokenObject);
  const detailsQuery = useQuery(() => verifyAndGetTokenDetails(tokenObject), [tokenObject], { enabled: hasRecord });
  const areDetailsSettled = detailsQuery.isSettled || !hasRecord;
  const canShowChat = isAnnouncementChat(token) || (hasRecord && Boolean(doctor));
  const isChatShown = areDetailsSettled && canShowChat;
  const ready = useHasElapsed(screenOpeningDelayMs, isChatShown);
  useMarkAsRead(channel, isChatShown);

  const chat = { type: 'combined', token: tokenObject ?? { token } } as const;
  const shouldFetch = useHasElapsed(firstFetchDelayMs, ready && hasRecord);
  const messageFetching = useNewestMessages(chat, { enabled: shouldFetch, refetchOnReconnectAndFocus: hasRecord });
  const olderPages = useOlderPages(chat);

  const { profiles, greeting } = useMemo(() => {
    const secretary = createSecretaryProfile(token, doctor?.name, doctor?.virtual_sec_image);
    const date = getCurrentTime().toISOString();
    return {
      profiles: {
        ...UserAvatars,
        secretary,
        doctor: userMaker(doctor),
        patient: createPatientProfile(userMaker(patient)),
      },
      greeting: [createGreeting({ id: token, secretary, patientFirstName: patient?.firstname, date })],
    };
  }, [token, doctor, patient]);
  const toolbarProps = useMessageSending(channel, (text, file) =>
    sendMessage({ type: 'combined', token: tokenObject }, createMessage(text, file)),
  );

  // The chats with the app's own announcements have no patient record, and nothing to fetch.
  const fetchingProps = hasRecord ? { ...messageFetching.chatProps, ...olderPages } : undefined;
  return {
    token,
    tokenObject,
    patient,
    ready,
    closureReason,
    toolbarProps,
    doctorName: doctor?.displayname || doctor?.doctorname || doctor?.name || '',
    hasFailed: areDetailsSettled && !canShowChat,
    retry: hasRecord ? detailsQuery.refresh : undefined,
    isRetrying: detailsQuery.isBusy,
    messagesProps: { ...fetchingProps, profiles, channel, greeting, isNewChat: !hasRecord },
  };
}
