import { store } from '@/core/store/store';

import { BOT_MESSAGES, BotQuestionSequence } from '../constants';
import { createBotMessage } from '../messages';
import { isGoingOn, SearchBot } from '../slice';
import { messageDelay, storedSession } from './Turn';

export function onSessionEnd(): void {
  const { sessionID = '', firstName = '' } = storedSession();
  if (!isGoingOn(store.getState().SearchBot, sessionID)) return;
  store.dispatch(SearchBot.setCurrSeqIndex(BotQuestionSequence.SESSION_END));
  store.dispatch(SearchBot.setEditSummary(false));
  store.dispatch(SearchBot.setUnanswered());
  store.dispatch(SearchBot.removeTypingBubble());
  setTimeout(() => {
    if (storedSession().sessionID !== sessionID) return;
    store.dispatch(SearchBot.addMessages(createBotMessage(BOT_MESSAGES.SESSION_END(firstName))));
  }, messageDelay);
}
