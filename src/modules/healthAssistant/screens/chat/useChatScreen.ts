/*
 * Coordinates the chat screen with the store and with the screens opened on top of it. On mount it
 * opens the conversation described by the route params. Later, `handleAction` responds to the
 * buttons of the bot's messages, partly by opening a selector, whose result arrives in a
 * `useReturnTarget` callback and is sent as a normal message. The options menu reports back in the
 * same manner, but its result ends, leaves or restarts the session.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useRef } from 'react';

import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import { getReferenceData } from '@/modules/directory/service';
import type { ReferenceItem } from '@/modules/directory/types';
import type { DateResult } from '@/modules/selectors/date/types';
import { ScreenNames as SelectorScreenNames } from '@/modules/selectors/routeNames';
import { useReturnTarget } from '@/modules/selectors/useReturnTarget';

import { BotSessionOptions, chatDateFormat } from '../../constants';
import { openConversation, retryInput, sendMessage } from '../../replies/conversation';
import { onSessionEnd } from '../../replies/onSessionEnd';
import { getSession } from '../../replies/session';
import { ScreenNames } from '../../routeNames';
import { SearchBot } from '../../slice';
import type { AdditionalChoiceAction } from '../../types';
import type { InputHandle } from './InputToolbar';

export function useChatScreen(params: RouteParams[typeof ScreenNames.Chat] = {}) {
  const { sessionID = '', age = 0, gender = 0, firstName = '' } = params;
  const navigation = useNavigation();
  const ownScreen = useScreenActions();
  const inputRef = useRef<InputHandle>(null);
  // Until `openConversation` has run, the store may contain the conversation of another person.
  const isConversationOpen = useAppSelector((state) => state.SearchBot.sessionObj.sessionID === sessionID);

  // This hook doesn't use the result itself. The empty `catch` keeps a failed request from
  // surfacing as an unhandled rejection.
  useEffect(() => {
    getReferenceData().catch(() => {});
  }, []);
  // This has to be a layout effect: it runs before the paint, whereas a plain effect could leave a
  // frame with the old state. It runs again if one of the four values changes, but not for a new
  // params object with equal values.
  useLayoutEffect(() => openConversation({ sessionID, age, gender, firstName }), [sessionID, age, gender, firstName]);

  // Nothing is closed at this point. The back key, the menu and the caller of this hook share this
  // function, so they lead to the same question.
  const confirmExit = () => navigation.navigate(ScreenNames.Exit);
  useBackKey(confirmExit);

  // The session is reset before the intro takes the place of the chat in the navigation stack.
  function startNewSession() {
    store.dispatch(SearchBot.resetSession());
    ownScreen.replace(ScreenNames.Intro);
  }

  // Just the first item counts, and an empty selection sends no message. `currentRoute` tells the
  // item selector and the options menu where to deliver their results.
  const { prevState: currentRoute } = useReturnTarget<ReferenceItem[]>('value', ([selectedItem]) => {
    if (selectedItem) sendMessage(selectedItem.name);
  });
  // The returned value holds what the date selector needs to report back here, and is spread into
  // its params in `openDateSelector`. The conversation receives the date as formatted text, not as
  // a date value.
  const dateSelectorParams = useReturnTarget<DateResult>(ScreenNames.Chat, ({ selectedDate }) => {
    const dateText = toInstant(selectedDate).format(chatDateFormat);
    sendMessage(dateText);
  });
  // When the patient selects an option in the menu, the menu sets the route params `source` and `action`.
  useReturnTarget('source', () => {
    if (params.action === BotSessionOptions.SESSION_END) onSessionEnd();
    if (params.action === BotSessionOptions.SESSION_LEAVE) confirmExit();
    if (params.action === BotSessionOptions.SESSION_RESTART) startNewSession();
  });

  function openDateSelector() {
    // The time is taken on the press, so a chat that has been open since yesterday still passes
    // today's date.
    const chosenDate = getCurrentTime().toISOString();
    navigation.navigate(SelectorScreenNames.DateTimePicker, { ...dateSelectorParams, chosenDate });
  }

  // Uses the filters saved under the last valid ID, or the booking filters if there is no such
  // entry.
  function browseDoctors() {
    const { doctorSearchFilters, lastValidFilterID } = getSession();
    const filters = doctorSearchFilters[lastValidFilterID] ?? store.getState().Booking.filters;
    openSearchResults(filters, { _bookingSession: sessionID });
  }

  // `messageID` matters to `RETRY` alone, where it identifies the message whose input is tried
  // again.
  function handleAction(action: AdditionalChoiceAction, messageID: string) {
    switch (action.kind) {
      case 'FOCUS_INPUT':
        return inputRef.current?.focus();
      case 'RETRY':
        return retryInput(messageID, action.input);
      case 'END_CONVERSATION':
        return onSessionEnd();
      case 'SELECT_DATE':
        return openDateSelector();
      case 'OTHER_FILTER': {
        // The three fields are picked by name, so `kind` doesn't end up in the route params.
        const { dataType, title, searchString } = action;
        return navigation.navigate(SelectorScreenNames.ItemSelector, {
          dataType,
          title,
          searchString,
          prevState: currentRoute,
          searchable: true,
          multiple: false,
        });
      }
      case 'BROWSE_DOCTORS':
        return browseDoctors();
    }
  }

  const openOptions = () => navigation.navigate(ScreenNames.SessionOptions, { prevRoute: currentRoute });
  return { isConversationOpen, inputRef, confirmExit, openOptions, startNewSession, handleAction };
}
