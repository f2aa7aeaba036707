import { store } from '@/core/store/store';

import { BOT_MESSAGES, BotQuestionSequence as Steps } from '../constants';
import { createQuestion, createUserMessage } from '../messages';
import { SearchBot } from '../slice';
import type { Session, SessionDetails, Step, UserInput } from '../types';
import { AssistantReply, getSession } from './AssistantReply';
import { askForNotes, handleAnswer, handleConcern, handleNotes, handleSummaryCheck } from './guidedSteps';
import { handleClarification, handlePatientQuestion, handleSpecialtyChoice, pausedSearch } from './searchSteps';

type ReplyOptions = { skipIntroMessages: boolean };
type StepHandler = (reply: AssistantReply, options: ReplyOptions) => Promise<void>;

const stepHandlers: Partial<Record<Step, StepHandler>> = {
  [Steps.INTRO__START]: handleConcern,
  [Steps.QUESTIONNAIRE]: handleAnswer,
  [Steps.CHECK_SUMMARY]: handleSummaryCheck,
  [Steps.EDIT_SUMMARY]: askForNotes,
  [Steps.OTHER_NOTES]: handleNotes,
  [Steps.RECOMMENDATION]: handleSpecialtyChoice,
  [Steps.DOCTOR_RECOMMENDATION]: handlePatientQuestion,
  [Steps.CLARIFY_FILTERS]: handleClarification,
};

const pendingReplies = new Set<AssistantReply>();

/** After doctors were recommended, the patient can send messages without waiting for the assistant. */
export const isWaitingForAssistant = ({ unanswered: inputInProgress }: Session): boolean =>
  !!inputInProgress && inputInProgress.step !== Steps.DOCTOR_RECOMMENDATION;

const createRetryMessage = (input: UserInput) =>
  createQuestion(BOT_MESSAGES.ERROR, {
    additionalChoices: [
      { name: 'Retry', action: { kind: 'RETRY', input } },
      { name: 'End Conversation', action: { kind: 'END_CONVERSATION' } },
    ],
  });

async function processInput(input: UserInput, options: ReplyOptions): Promise<void> {
  const reply = new AssistantReply(input);
  const handleStep = stepHandlers[input.step];
  pendingReplies.add(reply);
  reply.dispatchIfSessionActive(SearchBot.setInputInProgress(input));
  await handleStep?.(reply, options).catch(() => reply.addMessagesAfterDelay(createRetryMessage(input)));
  pendingReplies.delete(reply);
  // If the patient has already sent another message, that message is still in progress.
  const { unanswered: inputInProgress } = getSession();
  if (inputInProgress === input) reply.dispatchIfSessionActive(SearchBot.setInputInProgress(undefined));
}

/** Returns false if the patient has to wait for the assistant first. */
export function sendMessage(text: string, specialty?: string): boolean {
  const session = getSession();
  if (isWaitingForAssistant(session)) return false;
  const { currSeqIndex: step, questionIndex } = session;
  store.dispatch(SearchBot.addMessages(createUserMessage(text)));
  const input = {
    text,
    step,
    questionIndex,
    clarifications: pausedSearch.criteria,
    specialty,
  };
  void processInput(input, { skipIntroMessages: false });
  return true;
}

export function sendEditedSummary(summary: string): void {
  if (isWaitingForAssistant(getSession())) return;
  store.dispatch(SearchBot.setSummary(summary));
  store.dispatch(SearchBot.setEditSummary(false));
  store.dispatch(SearchBot.setEditedSummary(''));
  sendMessage(summary);
}

export function retryInput(errorMessageID: string, input: UserInput): void {
  const isNewestMessage = getSession().messages[0]?._id === errorMessageID;
  if (!isNewestMessage) return;
  store.dispatch(SearchBot.removeMessageByID(errorMessageID));
  store.dispatch(SearchBot.setCurrSeqIndex(input.step));
  void processInput(input, { skipIntroMessages: true });
}

/** If the app was closed before the assistant responded, shows an error message with a button to retry. */
export function openConversation(sessionDetails: SessionDetails): void {
  store.dispatch(SearchBot.saveSessionDetails(sessionDetails));
  const { messages, unanswered: interruptedInput } = getSession();
  // `resetMessages` adds the assistant's first messages.
  if (!messages?.length) store.dispatch(SearchBot.resetMessages());
  // Let the patient's next message start a new search.
  pausedSearch.criteria = [];
  // If the assistant is still processing a message, there is nothing to retry yet.
  const isAssistantBusy = [...pendingReplies].some(({ sessionID }) => sessionID === sessionDetails.sessionID);
  if (isAssistantBusy) return;

  store.dispatch(SearchBot.removeTypingBubble());
  if (!interruptedInput) return;
  store.dispatch(SearchBot.setInputInProgress(undefined));
  store.dispatch(SearchBot.addMessages(createRetryMessage(interruptedInput)));
}
