import { useEffect, useEffectEvent, useMemo, useRef, useState } from 'react';

import { instantNow } from '@/core/clock';
import { useRepeating } from '@/core/dataProvider/useRepeating';
import { utc_isOverXMinutes } from '@/core/dates/staleness';
import { useTimer } from '@/core/hooks/useTimer';
import type { ScreenProps } from '@/core/navigation/Route';
import { useAppSelector } from '@/core/store/useAppSelector';
import { namesCombinerArgs } from '@/core/text';
import { getAppointmentInfo } from '@/modules/appointments/requestInfo';
import type { Appointment } from '@/modules/appointments/types';
import { Language } from '@/texts/Language';

import { RequestChatExtractors } from '../bubbles/extractors';
import { channelIDCreator } from '../channels';
import { Chat } from '../kit/Chat';
import { ChatError, ChatFrame, MessagesNotLoaded } from '../kit/ChatFrame';
import { ChatToolbar, maxTextLengthLogic } from '../kit/ChatToolbar';
import type { SubmitMessage } from '../kit/ChatToolbarContext';
import { UserContext } from '../kit/contexts';
import { asPatient, greetingOf, secretaryOf } from '../kit/personas';
import { logFetchFailure, useBuilt, useReturning } from '../kit/useChatFetching';
import { outgoingMessage, sendMessage } from '../sendMessage';
import { getMessages } from '../service';
import { useChatItems, useMarkingAsRead } from '../useChannel';

/** The chat about a new patient's request, which has no patient record yet. */
export function RequestChatScreen({ route }: ScreenProps<'Flow__Chat/RequestChatScreen'>) {
  const { requestToken = '' } = route.params ?? {};
  const channel = channelIDCreator.appointments(requestToken);
  const request = useAppSelector((state) => state.EventsList.newRequestsData[requestToken]);
  const items = useChatItems(channel);
  const hasCome = useAppSelector((state) => Boolean(state.Chat.lastFetch[channel]));
  const { ready, ...fetching } = useRequestRefresh(requestToken);
  const { profiles, greeting } = useMemo(() => peopleOf(requestToken, request), [requestToken, request]);
  useMarkingAsRead(channel, Boolean(request));
  if (!requestToken || (ready && !request)) return <ChatError />;

  const submitChatMessage: SubmitMessage = (text, file) =>
    sendMessage({ type: 'appointments', tokenObject: requestToken, messageData: outgoingMessage(text, file) });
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
      {request?.status === 'Pending' && (
        <ChatToolbar onSend={submitChatMessage} maxTextLengthMethod={maxTextLengthLogic} />
      )}
    </ChatFrame>
  );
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

  return { ready, refreshing, onRefresh };
}
