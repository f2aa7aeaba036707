import { useCallback, useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';

import { Text } from '@/components/text/StyledText';
import { instantNow } from '@/core/clock';
import { useRepeating } from '@/core/dataProvider/useRepeating';
import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { useTimer } from '@/core/hooks/useTimer';
import type { ScreenProps } from '@/core/navigation/Route';
import { useAppSelector } from '@/core/store/useAppSelector';
import { namesCombinerArgs } from '@/core/text';
import { getAppointmentInfo } from '@/modules/appointments/requestInfo';
import type { Appointment } from '@/modules/appointments/types';
import { useReconnected } from '@/modules/realtime/SocketContext';
import { Language } from '@/texts/Language';

import { RequestChatExtractors } from '../bubbles/extractors';
import { channelIDCreator } from '../channels';
import { Chat } from '../kit/Chat';
import { ChatError, ChatFrame, MessagesNotLoaded } from '../kit/ChatFrame';
import { ChatToolbar, maxTextLengthLogic } from '../kit/ChatToolbar';
import { UserContext } from '../kit/contexts';
import { asPatient, greetingOf, secretaryOf } from '../kit/personas';
import { logFetchFailure, useBuilt, useReturning } from '../kit/useChatFetching';
import { useMessageSending } from '../kit/useMessageSending';
import { getMessages } from '../service';
import { useChatItems, useMarkingAsRead } from '../useChannel';

/** The chat about a new patient's request, which has no patient record yet. */
export function RequestChatScreen({ route }: ScreenProps<'Flow__Chat/RequestChatScreen'>) {
  const { requestToken = '' } = route.params ?? {};
  return <RequestChat key={requestToken} requestToken={requestToken} />;
}

function RequestChat({ requestToken }: { requestToken: string }) {
  const channel = channelIDCreator.appointments(requestToken);
  const request = useRequest(requestToken);
  const items = useChatItems(channel);
  const hasCome = useAppSelector((state) => Boolean(state.Chat.lastFetch[channel]));
  const { ready, ...fetching } = useRequestRefresh(requestToken);
  const { profiles, greeting } = useMemo(() => peopleOf(requestToken, request), [requestToken, request]);
  const toolbar = useMessageSending(
    useCallback((messageData) => ({ type: 'appointments', tokenObject: requestToken, messageData }), [requestToken]),
  );
  useMarkingAsRead(channel, Boolean(request));
  if (!requestToken) return <ChatError />;
  if (ready && !request) return <ChatError onRetry={fetching.onRefresh} isRetrying={fetching.refreshing} />;

  return (
    <ChatFrame title={request && Language.get('txt076', { strings: [request.doctorname ?? ''] })} ready={ready}>
      <UserContext value={profiles.patient}>
        <Chat
          {...fetching}
          messages={items.length || !hasCome ? items : greeting}
          renderEmpty={MessagesNotLoaded}
          profiles={profiles}
          extractors={RequestChatExtractors}
        />
      </UserContext>
      {request && (
        <ChatToolbar
          {...toolbar}
          maxTextLengthMethod={maxTextLengthLogic}
          closed={request.status === 'Pending' ? undefined : answeredNote}
        />
      )}
    </ChatFrame>
  );
}

const answeredNote = (
  <Text xClass={['Label1', 'textCenter']} style={{ paddingVertical: 15 }}>
    The clinic has answered. You can no longer send messages about this request.
  </Text>
);

/** The list drops a request that the clinic has accepted: only the request itself tells. */
function useRequest(requestToken: string): Appointment | undefined {
  const listed = useAppSelector((state) => state.EventsList.newRequestsData[requestToken]);
  const [known, setKnown] = useState(listed);
  if (listed && listed !== known) setKnown(listed);
  const isInDoubt = !listed && known?.status === 'Pending';
  useEffect(() => {
    if (isInDoubt) getAppointmentInfo(undefined, requestToken);
  }, [isInDoubt, requestToken]);
  return listed ?? known;
}

function peopleOf(requestToken: string, request: Appointment = {}) {
  const { doctorname, firstname, middlename, lastname, requestdate } = request;
  const secretary = secretaryOf(requestToken, doctorname);
  const patient = asPatient({
    id: `${requestToken}-patient`,
    name: namesCombinerArgs(firstname, middlename, lastname),
  });
  const greeting = greetingOf(requestToken, secretary, firstname, requestdate || instantNow().toISOString());
  return { profiles: { secretary, patient }, greeting: [greeting] };
}

/** Fetches the request every time, and its messages at most once in three minutes. */
function useRequestRefresh(requestToken: string) {
  const isBuilt = useBuilt(Boolean(requestToken));
  const [ready, setReady] = useState(false);
  const [refreshing, setRefreshing] = useState(false);
  const state = useRef({ refreshing: false, lastSuccess: 0 }).current;
  const [timer, repeating] = [useTimer(), useRepeating()];

  const fetchMessages = () =>
    getMessages({
      type: 'appointments',
      token: requestToken,
      isAllowed: utc_isOverXMinutes(state.lastSuccess, 3),
      config: {
        success: () => Object.assign(state, { lastSuccess: Date.now() }),
        catch: logFetchFailure,
        finally() {
          state.refreshing = false;
          setRefreshing(false);
          setReady(true);
        },
      },
    });

  const onRefresh = () => {
    if (!isBuilt || state.refreshing) return;
    state.refreshing = true;
    setRefreshing(true);
    timer.start(600, () => getAppointmentInfo(undefined, requestToken, undefined, { any: fetchMessages }));
  };

  const refresh = useEffectEvent(onRefresh);
  useEffect(() => {
    if (!isBuilt) return;
    refresh();
    repeating.start(() => refresh());
  }, [isBuilt, repeating]);
  useReturning(onRefresh, onRefresh);
  useReconnected(() => {
    state.lastSuccess = 0;
    onRefresh();
  });

  return { ready, refreshing, onRefresh };
}
