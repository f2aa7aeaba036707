/*
 * Links the chat to the route params, the selector screens and the options menu. Control leaves
 * through `onAction` and `onExpandModal`, and comes back through the callbacks given to
 * `useSelectorResult`, which send a message or change the session. The layout effect opens the
 * conversation that belongs to the params, and `isOpened` tells the caller when the store has
 * reached it.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useLayoutEffect, useRef } from 'react';

import { getCurrentTime } from '@/core/clock';
import { toInstant } from '@/core/dates/instants';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { store } from '@/core/store/store';
import { useAppSelector } from '@/core/store/useAppSelector';
import { openSearchResults } from '@/modules/directory/search/openSearchResults';
import { getReferenceData } from '@/modules/directory/service';
import type { ReferenceItem } from '@/modules/directory/types';
import type { DateResult } from '@/modules/selectors/date/types';
import { ScreenNames as Selectors } from '@/modules/selectors/routeNames';
import { useSelectorResult } from '@/modules/selectors/useSelectorResult';

import { BotSessionOptions, spokenDayFormat } from '../../constants';
import { ScreenNames } from '../../routeNames';
import { SearchBot } from '../../slice';
import { openConversation, retry, send } from '../../turns/conversation';
import { onSessionEnd } from '../../turns/ending';
import { storedSession } from '../../turns/Turn';
import type { AdditionalChoiceAction } from '../../types';
import type { InputHandle } from './InputToolbar';

/** All that the chat does with other screens. What is said and answered lives in the store. */
export function useAssistantChat(params: RouteParams[typeof ScreenNames.Chat] = {}) {
  const { sessionID = '', age = 0, gender = 0, firstName = '' } = params;
  const navigation = useNavigation();
  const ownScreen = useOwnScreen();
  const input = useRef<InputHandle>(null);
  // Another person's conversation is never drawn, not even for a moment.
  const isOpened = useAppSelector((state) => state.SearchBot.sessionObj.sessionID === sessionID);

  // The reference data is requested once per mount, and a failure is ignored so that the chat goes
  // on without it. `void` keeps the promise from being returned, since React expects a cleanup
  // function or nothing.
  useEffect(() => void getReferenceData().catch(() => {}), []);
  // A layout effect runs before the screen is painted. The dependencies are single values, so a
  // new params object with the same content doesn't open the conversation again. Whatever
  // `openConversation` returns is taken by React as the cleanup.
  useLayoutEffect(() => openConversation({ sessionID, age, gender, firstName }), [sessionID, age, gender, firstName]);

  const askToLeave = () => navigation.navigate(ScreenNames.Exit);
  useBackKey(askToLeave);

  function onSessionStart() {
    store.dispatch(SearchBot.resetSession());
    ownScreen.replace(ScreenNames.Intro);
  }

  // The selector returns an array, of which the first item is sent by its name; an empty array
  // sends nothing. `prevState` is also passed to the item selector and the menu as the place to
  // return to.
  const { prevState } = useSelectorResult<ReferenceItem[]>('value', ([item]) => item && send(item.name));
  const dateRequest = useSelectorResult<DateResult>(ScreenNames.Chat, ({ selectedDate }) =>
    send(toInstant(selectedDate).format(spokenDayFormat)),
  );
  // The callback is tied to `source`, whereas `action` says which option of the menu was chosen.
  useSelectorResult('source', () => {
    if (params.action === BotSessionOptions.SESSION_END) onSessionEnd();
    if (params.action === BotSessionOptions.SESSION_LEAVE) askToLeave();
    if (params.action === BotSessionOptions.SESSION_RESTART) onSessionStart();
  });

  function onAction(action: AdditionalChoiceAction, messageID: string) {
    switch (action.kind) {
      case 'FOCUS_INPUT':
        return input.current?.focus();
      case 'RETRY':
        return retry(messageID, action.input);
      case 'END_CONVERSATION':
        return onSessionEnd();
      case 'SELECT_DATE':
        return navigation.navigate(Selectors.DateTimePicker, {
          ...dateRequest,
          chosenDate: getCurrentTime().toISOString(),
        });
      case 'OTHER_FILTER': {
        // `kind` just steers this switch, so it is left out of the selector's params. `multiple:
        // false` fits the callback above, which uses one item.
        const { kind, ...list } = action;
        return navigation.navigate(Selectors.ItemSelector, { ...list, prevState, searchable: true, multiple: false });
      }
      case 'BROWSE_DOCTORS': {
        const { doctorSearchFilters, lastValidFilterID } = storedSession();
        // If the session holds no filters under the last valid ID, the search opens with those of
        // the booking state.
        const filters = doctorSearchFilters[lastValidFilterID] ?? store.getState().Booking.filters;
        return openSearchResults(filters, { _bookingSession: sessionID });
      }
    }
  }

  const onExpandModal = () => navigation.navigate(ScreenNames.SessionOptions, { prevRoute: prevState });
  return { isOpened, input, askToLeave, onExpandModal, onSessionStart, onAction };
}
