/*
 * Closes the current session in the store and says goodbye after the usual message delay. The step
 * changes at once, so another call during the delay returns early and adds no second farewell.
 */
import { store } from '@/core/store/store';

import { BOT_MESSAGES, BotQuestionSequence } from '../constants';
import { createBotMessage } from '../messages';
import { SearchBot } from '../slice';
import { getSession, messageDelayMs } from './session';

export function onSessionEnd(): void {
  const { sessionID, firstName = '', currSeqIndex: currentStep } = getSession();
  const hasEnded = currentStep === BotQuestionSequence.SESSION_END;
  if (sessionID === undefined || hasEnded) return;
  store.dispatch(SearchBot.setCurrSeqIndex(BotQuestionSequence.SESSION_END));
  store.dispatch(SearchBot.setEditSummary(false));
  store.dispatch(SearchBot.setUnansweredInput(undefined));
  store.dispatch(SearchBot.removeTypingBubble());
  setTimeout(() => {
    // Another session may have been opened during the delay, and the farewell must not appear
    // there.
    const isSameSession = getSession().sessionID === sessionID;
    if (!isSameSession) return;
    const farewell = createBotMessage(BOT_MESSAGES.SESSION_END(firstName));
    store.dispatch(SearchBot.addMessages(farewell));
  }, messageDelayMs);
}
