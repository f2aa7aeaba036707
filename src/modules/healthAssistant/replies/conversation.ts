import { store } from '@/core/store/store';

import { BOT_MESSAGES, BotQuestionSequence as Steps } from '../constants';
import { createQuestion, createUserMessage } from '../messages';
import { SearchBot } from '../slice';
import type { Session, SessionDetails, Step, UserInput } from '../types';
import {
  askForNotes,
  handleAnswer,
  handleConcern,
  handleNotes,
  handleSummaryCheck,
  type ReplyOptions,
} from './guidedSteps';
import { handleClarification, handlePatientQuestion, handleSpecialtyChoice, searchToClarify } from './searchSteps';
import { Conversation, getSession } from './session';

type StepHandler = (conversation: Conversation, input: UserInput, options: ReplyOptions) => Promise<void>;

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

const conversationsAwaitingReply = new Set<Conversation>();

/** After doctors were recommended, the patient can send messages without waiting for the chatbot. */
export const isWaitingForChatbot = ({ unanswered: unansweredInput }: Session): boolean =>
  !!unansweredInput && unansweredInput.step !== Steps.DOCTOR_RECOMMENDATION;

const createRetryMessage = (input: UserInput) =>
  createQuestion(BOT_MESSAGES.ERROR, {
    additionalChoices: [
      { name: 'Retry', action: { kind: 'RETRY', input } },
      { name: 'End Conversation', action: { kind: 'END_CONVERSATION' } },
    ],
  });

async function processInput(input: UserInput, options: ReplyOptions): Promise<void> {
  const conversation = new Conversation();
  const handleStep = stepHandlers[input.step];
  conversationsAwaitingReply.add(conversation);
  conversation.dispatchIfSessionActive(SearchBot.setUnansweredInput(input));
  await handleStep?.(conversation, input, options).catch(() =>
    conversation.addMessagesAfterDelay(createRetryMessage(input)),
  );
  conversationsAwaitingReply.delete(conversation);
  // If the patient has already sent another message, that message is still unanswered.
  const { unanswered: unansweredInput } = getSession();
  if (unansweredInput === input) conversation.dispatchIfSessionActive(SearchBot.setUnansweredInput(undefined));
}

/** Returns false if the patient has to wait for the chatbot first. */
export function sendMessage(text: string, specialty?: string): boolean {
  const session = getSession();
  if (isWaitingForChatbot(session)) return false;
  const { currSeqIndex: step, questionIndex } = session;
  store.dispatch(SearchBot.addMessages(createUserMessage(text)));
  // Empty unless the chatbot has asked the patient about one of these search criteria.
  const criteriaToClarify = searchToClarify.criteria;
  const input = { text, step, questionIndex, clarifications: criteriaToClarify, specialty };
  void processInput(input, { skipIntroMessages: false });
  return true;
}

export function sendEditedSummary(summary: string): void {
  if (isWaitingForChatbot(getSession())) return;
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

/** If the app was closed before the chatbot responded, shows an error message with a button to retry. */
export function openConversation(sessionDetails: SessionDetails): void {
  store.dispatch(SearchBot.saveSessionDetails(sessionDetails));
  const { messages, unanswered: unansweredInput } = getSession();
  // `resetMessages` adds the chatbot's first messages.
  if (!messages?.length) store.dispatch(SearchBot.resetMessages());
  // Forget the search that the chatbot wanted to clarify, so that the patient's next message starts a new one.
  searchToClarify.criteria = [];
  // While the chatbot is still processing a message, there is nothing to retry.
  const isReplyPending = [...conversationsAwaitingReply].some(
    ({ sessionID }) => sessionID === sessionDetails.sessionID,
  );
  if (isReplyPending) return;

  store.dispatch(SearchBot.removeTypingBubble());
  if (!unansweredInput) return;
  store.dispatch(SearchBot.setUnansweredInput(undefined));
  store.dispatch(SearchBot.addMessages(createRetryMessage(unansweredInput)));
}
