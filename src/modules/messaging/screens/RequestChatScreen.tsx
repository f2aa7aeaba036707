import { useMemo, useState } from 'react';

import { Text } from '@/components/text/StyledText';
import { getCurrentTime } from '@/core/clock';
import { useHasElapsed, useInterval } from '@/core/hooks/timers';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import type { ScreenProps } from '@/core/navigation/Route';
import { usePolling } from '@/core/reading/usePolling';
import { useQuery } from '@/core/reading/useQuery';
import { useAppSelector } from '@/core/store/useAppSelector';
import { namesCombinerArgs } from '@/core/text';
import { getAppointmentInfo } from '@/modules/appointments/bookingRequestInfo';
import { AppointmentStatusToEventTypeMapper, EventTypes } from '@/modules/appointments/constants';
import type { Appointment } from '@/modules/appointments/types';
import { useOnReconnect } from '@/modules/realtime/SocketContext';
import { Language } from '@/texts/Language';

import { RequestChatExtractors } from '../bubbles/extractors';
import { channelIDCreator } from '../channels';
import { Chat } from '../kit/Chat';
import { ChatError, ChatFrame } from '../kit/ChatFrame';
import { ChatToolbar, maxTextLengthLogic } from '../kit/ChatToolbar';
import { UserContext } from '../kit/contexts';
import { createGreeting, createPatientProfile, createSecretaryProfile } from '../kit/personas';
import { screenOpeningDelayMs, useNewestMessages } from '../kit/useChatFetching';
import { useMessageSending } from '../kit/useMessageSending';
import { createMessage, sendMessage } from '../sendMessage';
import { useMarkAsRead, useMessagesOrGreeting } from '../useChannel';

/** The chat about a new patient's appointment request. The patient has no record at this doctor yet. */
export function RequestChatScreen({ route }: ScreenProps<'Flow__Chat/RequestChatScreen'>) {
  const { requestToken = '' } = route.params ?? {};
  const channel = channelIDCreator.appointments(requestToken);
  const { ready, canMarkAsRead, refreshRequest, chatProps } = useRequestFetching(requestToken);
  const appointmentRequest = useAppointmentRequest(requestToken, refreshRequest);
  const { profiles, greeting } = useMemo(
    () => createProfilesAndGreeting(requestToken, appointmentRequest),
    [requestToken, appointmentRequest],
  );
  const messages = useMessagesOrGreeting(channel, greeting);
  const toolbarProps = useMessageSending(channel, (text, file) =>
    sendMessage({ type: 'appointments', requestToken }, createMessage(text, file)),
  );
  useMarkAsRead(channel, canMarkAsRead && Boolean(appointmentRequest));
  if (!requestToken) return <ChatError />;
  if (ready && !appointmentRequest) {
    return <ChatError onRetry={chatProps.onRefresh} isRetrying={chatProps.refreshing} />;
  }

  const doctorName = appointmentRequest?.doctorname ?? '';
  return (
    <ChatFrame
      title={appointmentRequest && Language.get('txt076', { strings: [doctorName] })}
      patient={appointmentRequest}
      ready={ready}
    >
      <UserContext value={profiles.patient}>
        <Chat {...chatProps} messages={messages} profiles={profiles} messagePresentation={RequestChatExtractors} />
      </UserContext>
      {appointmentRequest && (
        <ChatToolbar
          {...toolbarProps}
          maxTextLengthMethod={maxTextLengthLogic}
          isClosed={appointmentRequest.status !== 'Pending'}
          closedNotice={hasEnded(appointmentRequest) && endedNotice}
        />
      )}
    </ChatFrame>
  );
}

/**
 * Whether the appointment request is no longer pending. A request that waits for a payment or for the insurer's letter
 * is still pending.
 */
function hasEnded({ status }: Appointment): boolean {
  const isRequestPending = status !== undefined && AppointmentStatusToEventTypeMapper[status] === 'pending';
  return !isRequestPending;
}

const endedNotice = (
  <Text xClass={['Label1', 'textCenter']} style={{ paddingVertical: 15 }}>
    You can no longer send messages about this request.
  </Text>
);

/**
 * Returns the appointment request from the store. When the clinic has accepted the request, the store removes it. The
 * hook then returns the last stored version, and fetches the request again to get the new status.
 */
function useAppointmentRequest(requestToken: string, refreshRequest: () => void): Appointment | undefined {
  const storedRequest = useAppSelector((state) => state.EventsList.newRequestsData[requestToken]);
  const [lastStoredRequest, setLastStoredRequest] = useState(storedRequest);
  if (storedRequest && storedRequest !== lastStoredRequest) setLastStoredRequest(storedRequest);
  const wasPendingRequestRemoved = !storedRequest && lastStoredRequest?.status === 'Pending';
  useOnBecomingTrue(wasPendingRequestRemoved, refreshRequest);
  return storedRequest ?? lastStoredRequest;
}

function createProfilesAndGreeting(requestToken: string, appointmentRequest: Appointment = {}) {
  const { doctorname, firstname, middlename, lastname, requestdate } = appointmentRequest;
  const secretary = createSecretaryProfile(requestToken, doctorname);
  const patient = createPatientProfile({
    id: `${requestToken}-patient`,
    name: namesCombinerArgs(firstname, middlename, lastname),
  });
  const date = requestdate || getCurrentTime().toISOString();
  const greetingMessage = createGreeting({ id: requestToken, secretary, patientFirstName: firstname, date });
  return { profiles: { secretary, patient }, greeting: [greetingMessage] };
}

const requestPollingMs = 50_000;
const messagesPollingMs = 180_000;

function useRequestQuery(requestToken: string, enabled: boolean) {
  const requestQuery = useQuery(() => getAppointmentInfo(EventTypes.newRequests, requestToken), [requestToken], {
    enabled,
    refetchOnFocus: true,
  });
  usePolling(requestQuery, requestPollingMs, enabled);
  useOnReconnect(() => void requestQuery.refreshSilently());
  return requestQuery;
}

/** Fetches the appointment request and the messages about it, and keeps both up to date. */
function useRequestFetching(requestToken: string) {
  const hasRequestToken = Boolean(requestToken);
  const shouldFetch = useHasElapsed(screenOpeningDelayMs, hasRequestToken);
  const requestQuery = useRequestQuery(requestToken, shouldFetch);
  const chat = { type: 'appointments', requestToken } as const;
  const messageQuery = useNewestMessages(chat, { enabled: shouldFetch, refetchOnReconnectAndFocus: true });
  useInterval(messagesPollingMs, messageQuery.refreshSilently, shouldFetch);

  return {
    ready: messageQuery.isSettled && requestQuery.isSettled,
    canMarkAsRead: messageQuery.canMarkAsRead,
    refreshRequest: requestQuery.refreshSilently,
    chatProps: {
      hasRefreshFailed: messageQuery.chatProps.hasRefreshFailed,
      refreshing: requestQuery.isBusy || messageQuery.chatProps.refreshing,
      onRefresh() {
        void requestQuery.refresh();
        void messageQuery.chatProps.onRefresh();
      },
    },
  };
}
