import { store } from '@/core/store/store';

import { BOT_MESSAGES, BotQuestionSequence as Steps } from '../constants';
import { createQuestion, createUserMessage } from '../messages';
import { SearchBot } from '../slice';
import type { Input, Session, SessionDetails, Step } from '../types';
import { askForNotes, checkSummary, takeAnswer, takeConcern, takeNotes } from './guidedSteps';
import { askAssistant, chooseSpecialty, clarifying, takeClarification } from './searchSteps';
import { storedSession, Turn } from './Turn';

type Handler = (turn: Turn, options: { skipIntroMessages: boolean }) => Promise<void>;

const handlers: Partial<Record<Step, Handler>> = {
  [Steps.INTRO__START]: takeConcern,
  [Steps.QUESTIONNAIRE]: takeAnswer,
  [Steps.CHECK_SUMMARY]: checkSummary,
  [Steps.EDIT_SUMMARY]: askForNotes,
  [Steps.OTHER_NOTES]: takeNotes,
  [Steps.RECOMMENDATION]: chooseSpecialty,
  [Steps.DOCTOR_RECOMMENDATION]: askAssistant,
  [Steps.CLARIFY_FILTERS]: takeClarification,
};

const running = new Set<Turn>();

/** Only free questions may overtake each other: any other input waits for the answer to the last. */
export const isWaiting = ({ unanswered }: Session): boolean =>
  !!unanswered && unanswered.step !== Steps.DOCTOR_RECOMMENDATION;

const retryMessage = (input: Input) =>
  createQuestion(
    BOT_MESSAGES.ERROR,
    [],
    { name: 'Retry', action: { kind: 'RETRY', input } },
    { name: 'End Conversation', action: { kind: 'END_CONVERSATION' } },
  );

async function processNewMessage(input: Input, skipIntroMessages = false) {
  const turn = new Turn(input);
  running.add(turn);
  turn.dispatch(SearchBot.setUnanswered(input));
  await handlers[input.step]?.(turn, { skipIntroMessages }).catch(() => turn.say(retryMessage(input)));
  running.delete(turn);
  if (storedSession().unanswered === input) turn.dispatch(SearchBot.setUnanswered());
}

/** Says something for the patient. False when the chat can't take it yet. */
export function send(text: string, specialty?: string): boolean {
  const session = storedSession();
  if (isWaiting(session)) return false;
  const { currSeqIndex: step, questionIndex } = session;
  store.dispatch(SearchBot.addMessages(createUserMessage(text)));
  void processNewMessage({ text, step, questionIndex, clarifications: clarifying.list, specialty });
  return true;
}

export function sendEditedSummary(summary: string): void {
  if (isWaiting(storedSession())) return;
  store.dispatch(SearchBot.setSummary(summary));
  store.dispatch(SearchBot.setEditSummary(false));
  store.dispatch(SearchBot.setEditedSummary(''));
  send(summary);
}

export function retry(messageID: string, input: Input): void {
  if (storedSession().messages[0]?._id !== messageID) return;
  store.dispatch(SearchBot.removeMessageByID(messageID));
  store.dispatch(SearchBot.setCurrSeqIndex(input.step));
  void processNewMessage(input, true);
}

/** Takes a conversation up. What the app was closed over is offered again. */
export function openConversation(details: SessionDetails): void {
  store.dispatch(SearchBot.saveSessionDetails(details));
  if (!storedSession().messages?.length) store.dispatch(SearchBot.resetMessages());
  clarifying.list = [];
  if ([...running].some(({ sessionID }) => sessionID === details.sessionID)) return;

  const { unanswered } = storedSession();
  store.dispatch(SearchBot.removeTypingBubble());
  if (!unanswered) return;
  store.dispatch(SearchBot.setUnanswered());
  store.dispatch(SearchBot.addMessages(retryMessage(unanswered)));
}
