import { store } from '@/core/store/store';

import { BOT_MESSAGES, BotQuestionSequence as Steps } from '../constants';
import { createQuestion, createUserMessage } from '../messages';
import { SearchBot } from '../slice';
import type { Session, SessionDetails, Step, UserInput } from '../types';
import { ChatTurn, getSession } from './ChatTurn';
import { askForNotes, handleAnswer, handleConcern, handleNotes, handleSummaryCheck } from './guidedSteps';
import { handleClarification, handleFreeQuestion, handleSpecialtyChoice, pausedSearch } from './searchSteps';

type TurnOptions = { skipIntroMessages: boolean };
type StepHandler = (chatTurn: ChatTurn, options: TurnOptions) => Promise<void>;

const stepHandlers: Partial<Record<Step, StepHandler>> = {
  [Steps.INTRO__START]: handleConcern,
  [Steps.QUESTIONNAIRE]: handleAnswer,
  [Steps.CHECK_SUMMARY]: handleSummaryCheck,
  [Steps.EDIT_SUMMARY]: askForNotes,
  [Steps.OTHER_NOTES]: handleNotes,
  [Steps.RECOMMENDATION]: handleSpecialtyChoice,
  [Steps.DOCTOR_RECOMMENDATION]: handleFreeQuestion,
  [Steps.CLARIFY_FILTERS]: handleClarification,
};

/** The messages of the patient that the assistant is still processing. */
const pendingChatTurns = new Set<ChatTurn>();

/**
 * Whether the patient has to wait for the assistant before the next message. After doctors were recommended, the
 * patient can ask several questions at once.
 */
export const isWaitingForAssistant = ({ unanswered: unansweredInput }: Session): boolean =>
  !!unansweredInput && unansweredInput.step !== Steps.DOCTOR_RECOMMENDATION;

const createRetryMessage = (input: UserInput) =>
  createQuestion(BOT_MESSAGES.ERROR, {
    additionalChoices: [
      { name: 'Retry', action: { kind: 'RETRY', input } },
      { name: 'End Conversation', action: { kind: 'END_CONVERSATION' } },
    ],
  });

async function processInput(input: UserInput, options: TurnOptions): Promise<void> {
  const chatTurn = new ChatTurn(input);
  const handleStep = stepHandlers[input.step];
  pendingChatTurns.add(chatTurn);
  chatTurn.dispatchIfSessionActive(SearchBot.setUnansweredInput(input));
  await handleStep?.(chatTurn, options).catch(() => chatTurn.addMessagesAfterDelay(createRetryMessage(input)));
  pendingChatTurns.delete(chatTurn);
  // The patient may already have sent another message, which is still unanswered.
  const isLastInput = getSession().unanswered === input;
  if (isLastInput) chatTurn.dispatchIfSessionActive(SearchBot.setUnansweredInput(undefined));
}

/** Sends a message of the patient. Returns false if the patient has to wait for the assistant first. */
export function sendMessage(text: string, specialty?: string): boolean {
  const session = getSession();
  if (isWaitingForAssistant(session)) return false;
  const { currSeqIndex: step, questionIndex } = session;
  store.dispatch(SearchBot.addMessages(createUserMessage(text)));
  // Empty, unless the assistant has asked the patient to clarify one of these criteria. Then `text` is the answer.
  const { criteria: pausedSearchCriteria } = pausedSearch;
  const input = { text, step, questionIndex, clarifications: pausedSearchCriteria, specialty };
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

/** Processes a message of the patient again. `errorMessageID` is the error message whose button was pressed. */
export function retryInput(errorMessageID: string, input: UserInput): void {
  const isNewestMessage = getSession().messages[0]?._id === errorMessageID;
  if (!isNewestMessage) return;
  store.dispatch(SearchBot.removeMessageByID(errorMessageID));
  store.dispatch(SearchBot.setCurrSeqIndex(input.step));
  void processInput(input, { skipIntroMessages: true });
}

/**
 * Opens a new or a stored conversation. If the app was closed before the assistant had responded, shows an error
 * message with a button to retry.
 */
export function openConversation(sessionDetails: SessionDetails): void {
  store.dispatch(SearchBot.saveSessionDetails(sessionDetails));
  const { messages, unanswered: unansweredInput } = getSession();
  // `resetMessages` adds the assistant's first messages.
  if (!messages?.length) store.dispatch(SearchBot.resetMessages());
  pausedSearch.criteria = [];
  // If the assistant is still processing a message, there is nothing to retry yet.
  const isAssistantBusy = [...pendingChatTurns].some(({ sessionID }) => sessionID === sessionDetails.sessionID);
  if (isAssistantBusy) return;

  store.dispatch(SearchBot.removeTypingBubble());
  if (!unansweredInput) return;
  // From now on, the retry message contains the input.
  store.dispatch(SearchBot.setUnansweredInput(undefined));
  store.dispatch(SearchBot.addMessages(createRetryMessage(unansweredInput)));
}
