import { store } from '@/core/store/store';

import { BOT_MESSAGES, BotQuestionSequence } from '../constants';
import { createBotMessage } from '../messages';
import { isActiveSession, SearchBot } from '../slice';
import { getSession, messageDelayMs } from './Turn';

export function onSessionEnd(): void {
  const { sessionID = '', firstName = '' } = getSession();
  if (!isActiveSession(store.getState().SearchBot, sessionID)) return;
  store.dispatch(SearchBot.setCurrSeqIndex(BotQuestionSequence.SESSION_END));
  store.dispatch(SearchBot.setEditSummary(false));
  store.dispatch(SearchBot.setUnanswered());
  store.dispatch(SearchBot.removeTypingBubble());
  setTimeout(() => {
    const isSameSession = getSession().sessionID === sessionID;
    if (!isSameSession) return;
    const farewell = createBotMessage(BOT_MESSAGES.SESSION_END(firstName));
    store.dispatch(SearchBot.addMessages(farewell));
  }, messageDelayMs);
}
