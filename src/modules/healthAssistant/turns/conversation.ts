import { store } from '@/core/store/store';

import { BOT_MESSAGES, BotQuestionSequence as Steps } from '../constants';
import { createQuestion, createUserMessage } from '../messages';
import { SearchBot } from '../slice';
import type { Session, SessionDetails, Step, UserInput } from '../types';
import { AssistantTurn, getSession } from './AssistantTurn';
import { askForNotes, handleAnswer, handleConcern, handleNotes, handleSummaryCheck } from './guidedSteps';
import { handleClarification, handlePatientQuestion, handleSpecialtyChoice, unclearSearch } from './searchSteps';

type TurnOptions = { skipIntroMessages: boolean };
type StepHandler = (assistantTurn: AssistantTurn, options: TurnOptions) => Promise<void>;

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

const pendingTurns = new Set<AssistantTurn>();

/** After doctors were recommended, the patient can send messages without waiting for the assistant. */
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
  const assistantTurn = new AssistantTurn(input);
  const handleStep = stepHandlers[input.step];
  pendingTurns.add(assistantTurn);
  assistantTurn.dispatchIfSessionActive(SearchBot.setUnansweredInput(input));
  await handleStep?.(assistantTurn, options).catch(() =>
    assistantTurn.addMessagesAfterDelay(createRetryMessage(input)),
  );
  pendingTurns.delete(assistantTurn);
  // Don't clear a newer message that the patient has already sent.
  const isLastInput = getSession().unanswered === input;
  if (isLastInput) assistantTurn.dispatchIfSessionActive(SearchBot.setUnansweredInput(undefined));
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
    clarifications: unclearSearch.criteria,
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
  const { messages, unanswered: unansweredInput } = getSession();
  // `resetMessages` adds the assistant's first messages.
  if (!messages?.length) store.dispatch(SearchBot.resetMessages());
  // Let the patient's next message start a new search.
  unclearSearch.criteria = [];
  // If the assistant is still processing a message, there is nothing to retry yet.
  const isAssistantBusy = [...pendingTurns].some(({ sessionID }) => sessionID === sessionDetails.sessionID);
  if (isAssistantBusy) return;

  store.dispatch(SearchBot.removeTypingBubble());
  if (!unansweredInput) return;
  // The retry message keeps the input.
  store.dispatch(SearchBot.setUnansweredInput(undefined));
  store.dispatch(SearchBot.addMessages(createRetryMessage(unansweredInput)));
}
