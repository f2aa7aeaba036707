import { useMemo, useState } from 'react';

import { Text } from '@/components/text/StyledText';
import { getCurrentTime } from '@/core/clock';
import { useInterval } from '@/core/hooks/timers';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import type { ScreenProps } from '@/core/navigation/Route';
import { usePolling } from '@/core/reading/usePolling';
import { useRead } from '@/core/reading/useRead';
import { useAppSelector } from '@/core/store/useAppSelector';
import { namesCombinerArgs } from '@/core/text';
import { AppointmentStatusToEventTypeMapper } from '@/modules/appointments/constants';
import { getAppointmentInfo } from '@/modules/appointments/requestInfo';
import type { Appointment } from '@/modules/appointments/types';
import { useOnReconnect } from '@/modules/realtime/SocketContext';
import { Language } from '@/texts/Language';

import { RequestChatExtractors } from '../bubbles/extractors';
import { channelIDCreator } from '../channels';
import { Chat } from '../kit/Chat';
import { ChatError, ChatFrame } from '../kit/ChatFrame';
import { ChatToolbar, maxTextLengthLogic } from '../kit/ChatToolbar';
import { UserContext } from '../kit/contexts';
import { createGreeting, createSecretaryProfile, toPatientPersona } from '../kit/personas';
import { useNewestPage, useOpeningDelay } from '../kit/useChatFetching';
import { useMessageSending } from '../kit/useMessageSending';
import { createMessage, sendMessage } from '../sendMessage';
import { useMarkAsRead, useMessagesOrGreeting } from '../useChannel';

/** The chat about a new patient's request, which has no patient record yet. */
export function RequestChatScreen({ route }: ScreenProps<'Flow__Chat/RequestChatScreen'>) {
  const { requestToken = '' } = route.params ?? {};
  const channel = channelIDCreator.appointments(requestToken);
  const { ready, isWhole, lookAgain, list } = useRequestRefresh(requestToken);
  const request = useRequest(requestToken, lookAgain);
  const { profiles, greeting } = useMemo(() => peopleOf(requestToken, request), [requestToken, request]);
  const messages = useMessagesOrGreeting(channel, greeting);
  const toolbar = useMessageSending(channel, (...written) =>
    sendMessage({ type: 'appointments', token: requestToken }, createMessage(...written)),
  );
  useMarkAsRead(channel, isWhole && Boolean(request));
  if (!requestToken) return <ChatError />;
  if (ready && !request) return <ChatError onRetry={list.onRefresh} isRetrying={list.refreshing} />;

  return (
    <ChatFrame
      title={request && Language.get('txt076', { strings: [request.doctorname ?? ''] })}
      patient={request}
      ready={ready}
    >
      <UserContext value={profiles.patient}>
        <Chat {...list} messages={messages} profiles={profiles} extractors={RequestChatExtractors} />
      </UserContext>
      {request && (
        <ChatToolbar
          {...toolbar}
          maxTextLengthMethod={maxTextLengthLogic}
          closed={request.status === 'Pending' ? undefined : !isWaiting(request) && closedNote}
        />
      )}
    </ChatFrame>
  );
}

/** It may also wait for its fee or the insurer's letter. */
const isWaiting = ({ status }: Appointment) => status && AppointmentStatusToEventTypeMapper[status] === 'pending';

const closedNote = (
  <Text xClass={['Label1', 'textCenter']} style={{ paddingVertical: 15 }}>
    You can no longer send messages about this request.
  </Text>
);

/** The list drops a request that the clinic has accepted: only the request itself tells. */
function useRequest(requestToken: string, lookAgain: () => void): Appointment | undefined {
  const listed = useAppSelector((state) => state.EventsList.newRequestsData[requestToken]);
  const [known, setKnown] = useState(listed);
  if (listed && listed !== known) setKnown(listed);
  const isInDoubt = !listed && known?.status === 'Pending';
  useOnBecomingTrue(isInDoubt, lookAgain);
  return listed ?? known;
}

function peopleOf(requestToken: string, request: Appointment = {}) {
  const { doctorname, firstname, middlename, lastname, requestdate } = request;
  const secretary = createSecretaryProfile(requestToken, doctorname);
  const patient = toPatientPersona({
    id: `${requestToken}-patient`,
    name: namesCombinerArgs(firstname, middlename, lastname),
  });
  const greeting = createGreeting(requestToken, secretary, firstname, requestdate || getCurrentTime().toISOString());
  return { profiles: { secretary, patient }, greeting: [greeting] };
}

function useRequestRefresh(requestToken: string) {
  const isBuilt = useOpeningDelay(Boolean(requestToken));
  const request = useRead(() => getAppointmentInfo(undefined, requestToken), [requestToken], {
    enabled: isBuilt,
    refetchOnFocus: true,
  });
  usePolling(request, 50_000, isBuilt);

  useOnReconnect(() => void request.refreshSilently());

  const conversation = { type: 'appointments', token: requestToken } as const;
  const { hasFetched, isWhole, refreshSilently, list } = useNewestPage(conversation, {
    enabled: isBuilt,
    isLive: true,
  });
  useInterval(180_000, refreshSilently, isBuilt);

  return {
    ready: hasFetched && request.isSettled,
    isWhole,
    lookAgain: request.refreshSilently,
    list: {
      ...list,
      refreshing: request.isBusy || list.refreshing,
      onRefresh() {
        void request.refresh();
        void list.onRefresh();
      },
    },
  };
}
