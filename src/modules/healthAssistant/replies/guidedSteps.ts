/*
 * Leads the patient through the fixed part of the conversation: health concern, questionnaire,
 * summary, other notes and recommended specialties. Each handler receives the patient's input for
 * one step, calls the back end if needed, saves the result in the session and sets the step that
 * decides which handler gets the next input. Requests are awaited before the step changes, so a
 * failed request leaves the patient at the same step. Handlers let errors through to their caller,
 * which offers a retry.
 */
import { store } from '@/core/store/store';

import { BOT_MESSAGES, BubbleType, BotQuestionSequence as Steps } from '../constants';
import { createBotMessage, createFocusInputButton, createQuestion } from '../messages';
import { SearchBotService } from '../service';
import { SearchBot } from '../slice';
import type { Questionnaire, UserInput } from '../types';
import { type Conversation, getSession } from './session';

export type ReplyOptions = {
  /** After a retry, leaves out the messages that the patient has already seen. */
  skipIntroMessages: boolean;
};

const putSentencesOnOwnLines = (text: string): string => text.replace(/([.!?])\s/g, '$1\n\n');

function createQuestionnaireMessage(questionnaire: Questionnaire | null, questionIndex: number) {
  // Without a questionnaire, or with an index past its end, the message has an empty text and no
  // choices.
  const { question = '', choices } = questionnaire?.questions[questionIndex] ?? {};
  return createBotMessage(question, BubbleType.QUESTION, {
    choices,
    additionalChoices: [createFocusInputButton('Or type your answer')],
    isQuestionnaire: true,
    questionIndex,
  });
}

/**
 * Returns the actions and messages instead of applying them, so that the caller decides when to do
 * so. The actions have to come first, because the patient's answer to the first question is
 * handled according to the new step.
 */
export const createQuestionnaireStart = (complaint: string, questionnaire: Questionnaire) => ({
  actions: [
    SearchBot.setQuestions(questionnaire),
    SearchBot.saveComplaint(complaint),
    SearchBot.setCurrSeqIndex(Steps.QUESTIONNAIRE),
  ],
  messages: [
    createBotMessage(
      'To make sure I find the right doctors for you, please tell me more about your health concern by answering the following questions:',
    ),
    createQuestionnaireMessage(questionnaire, 0),
  ],
});

export async function handleConcern(
  conversation: Conversation,
  { text: complaint }: UserInput,
  { skipIntroMessages }: ReplyOptions,
) {
  const { firstName = '', age = 0, gender = 0 } = getSession();
  if (!skipIntroMessages) {
    // Don't wait for this message, so that the request starts at once.
    void conversation.addMessagesAfterDelay(createBotMessage(BOT_MESSAGES.INTRO__END(firstName)));
  }
  // The request has to succeed before the questionnaire and the complaint are saved. If it fails,
  // the step is still the first one, and the same complaint can be sent again.
  const request = SearchBotService.sendChiefComplaint(conversation.sessionID, { age, gender, complaint });
  const questionnaire = await conversation.waitFor(request);
  const { actions, messages } = createQuestionnaireStart(complaint, questionnaire);
  conversation.dispatchIfSessionActive(...actions);
  await conversation.addMessagesAfterDelay(...messages);
}

/**
 * Saves the answer, then asks the next question or, after the last one, fetches the summary. With
 * three questions, the answer to index 1 is saved, the index becomes 2 and question 2 is shown.
 * The answer to index 2 has no next question, so all responses are submitted.
 */
export async function handleAnswer(conversation: Conversation, input: UserInput) {
  const { text: answer, questionIndex: answeredQuestionIndex } = input;
  const { questions: questionnaire, questionIndex: currentQuestionIndex } = getSession();
  const questionCount = questionnaire?.questions.length ?? 0;
  const nextQuestionIndex = answeredQuestionIndex + 1;
  const hasNextQuestion = nextQuestionIndex < questionCount;
  // An answer to an earlier question comes from a retry, and is already saved.
  const isCurrentQuestion = answeredQuestionIndex === currentQuestionIndex;
  if (isCurrentQuestion) {
    // After a retry of the final question, this replaces the saved answer.
    conversation.dispatchIfSessionActive(SearchBot.addQuestionResponse(answer));
    // The index stays on the final question, so a retry of that answer still counts as the current
    // question.
    if (hasNextQuestion) conversation.dispatchIfSessionActive(SearchBot.incrementQuestionIndex());
  }
  if (hasNextQuestion) {
    return conversation.addMessagesAfterDelay(createQuestionnaireMessage(questionnaire, nextQuestionIndex));
  }

  // The session is read again because the answer was saved after the first read, and the request
  // must include it.
  const { responses } = getSession();
  const { summary } = await conversation.waitFor(SearchBotService.submitAnswers(conversation.sessionID, { responses }));
  const formattedSummary = putSentencesOnOwnLines(summary);
  conversation.dispatchIfSessionActive(SearchBot.setSummary(formattedSummary));
  conversation.setStep(Steps.CHECK_SUMMARY);
  const summaryQuestion = createQuestion(BOT_MESSAGES.CHECK_SUMMARY, { choices: ['Yes', 'No'] });
  await conversation.addMessagesAfterDelay(createBotMessage(formattedSummary), summaryQuestion);
}

export function handleSummaryCheck(conversation: Conversation, { text: answer }: UserInput) {
  // Only the exact text of the "Yes" button confirms the summary. Any other answer opens it for
  // editing.
  const isCorrect = answer === 'Yes';
  if (isCorrect) return askForNotes(conversation);
  conversation.setStep(Steps.EDIT_SUMMARY);
  // Editing starts from a copy of the summary. The saved summary stays unchanged until the patient
  // sends the edited text.
  conversation.dispatchIfSessionActive(
    SearchBot.setEditedSummary(getSession().summary),
    SearchBot.setEditSummary(true),
  );
  return conversation.addMessagesAfterDelay(createBotMessage(BOT_MESSAGES.EDIT_SUMMARY));
}

/**
 * Runs after a confirmed summary and also as the handler for an edited one. It doesn't need the
 * edited text, which `sendEditedSummary` has saved before the input arrives here.
 */
export function askForNotes(conversation: Conversation) {
  conversation.setStep(Steps.OTHER_NOTES);
  const notesQuestion = createQuestion(BOT_MESSAGES.OTHER_NOTES, {
    choices: ['None'],
    additionalChoices: [createFocusInputButton('Type Answer')],
  });
  return conversation.addMessagesAfterDelay(notesQuestion);
}

export async function handleNotes(
  conversation: Conversation,
  { text: patientNotes }: UserInput,
  { skipIntroMessages }: ReplyOptions,
) {
  // This is the summary as confirmed or edited by the patient.
  const { firstName = '', summary } = getSession();
  if (!skipIntroMessages) {
    const processingText = BOT_MESSAGES.RECOMMENDATION__PROCESSING(firstName);
    // Don't wait for this message, so that the request starts at once.
    void conversation.addMessagesAfterDelay(createBotMessage(processingText));
  }
  const request = SearchBotService.confirmAnswers(conversation.sessionID, { summary, othernotes: patientNotes });
  const { recommendations } = await conversation.waitFor(request);

  // In the next step, the patient can only choose a specialty that the doctor directory contains.
  await conversation.ensureFilterListsLoaded();
  const directorySpecialties = store.getState().Booking['doctor-specializations'];
  const hasKnownSpecialty = recommendations.some(({ specialty }) =>
    directorySpecialties.some(({ name }) => name === specialty),
  );
  // Thrown before anything is saved, so the patient stays at the notes step and gets the error
  // message with a retry button. One known specialty among several is enough to go on.
  if (!hasKnownSpecialty) throw new Error('The directory contains none of the recommended specialties.');

  conversation.dispatchIfSessionActive(SearchBot.setRecommendations(recommendations));
  conversation.setStep(Steps.RECOMMENDATION);
  await conversation.addMessagesAfterDelay(
    createBotMessage(BOT_MESSAGES.RECOMMENDATION),
    createBotMessage('', BubbleType.SPECIALIZATION_RECOMMENDATION),
  );
}
