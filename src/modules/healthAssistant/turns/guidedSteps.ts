import { store } from '@/core/store/store';

import { BOT_MESSAGES, BubbleType, BotQuestionSequence as Steps } from '../constants';
import { createBotMessage, createInputChoice, createQuestion } from '../messages';
import { SearchBotService } from '../service';
import { SearchBot } from '../slice';
import type { ComplaintResponse } from '../types';
import { type ChatTurn, getSession } from './ChatTurn';

type Options = {
  /** After a retry, leaves out the messages that the patient has already seen. */
  skipIntroMessages: boolean;
};

const putSentencesOnOwnLines = (text: string): string => text.replace(/([.!?])\s/g, '$1\n\n');

function createQuestionnaireMessage(questionnaire: ComplaintResponse | null, questionIndex: number) {
  const { question = '', choices } = questionnaire?.questions[questionIndex] ?? {};
  return createBotMessage(question, BubbleType.QUESTION, {
    choices,
    additionalChoices: [createInputChoice('Or type your answer')],
    isQuestionnaire: true,
    questionIndex,
  });
}

/** Returns the store actions and the assistant's messages that start the questionnaire about a health concern. */
export const createQuestionnaireStart = (complaint: string, questionnaire: ComplaintResponse) => ({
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

/** Sends the patient's health concern to the assistant, and then asks the first question of the questionnaire. */
export async function handleConcern(chatTurn: ChatTurn, { skipIntroMessages }: Options) {
  const { firstName = '', age = 0, gender = 0 } = getSession();
  const complaint = chatTurn.input.text;
  // Don't wait for this message, so that the request starts at once.
  if (!skipIntroMessages) void chatTurn.addMessagesAfterDelay(createBotMessage(BOT_MESSAGES.INTRO__END(firstName)));
  const request = SearchBotService.sendChiefComplaint(chatTurn.sessionID, { age, gender, complaint });
  const questionnaire = await chatTurn.waitForResponse(request);
  const { actions, messages } = createQuestionnaireStart(complaint, questionnaire);
  chatTurn.dispatchIfSessionActive(...actions);
  await chatTurn.addMessagesAfterDelay(...messages);
}

/**
 * Saves the patient's answer and asks the next question. After the last question, shows a summary of the answers and
 * asks whether it is correct.
 */
export async function handleAnswer(chatTurn: ChatTurn) {
  const { text: answer, questionIndex: answeredQuestionIndex } = chatTurn.input;
  const { questions: questionnaire, questionIndex: currentQuestionIndex } = getSession();
  const questionCount = questionnaire?.questions.length ?? 0;
  const nextQuestionIndex = answeredQuestionIndex + 1;
  const hasNextQuestion = nextQuestionIndex < questionCount;
  // When the patient retries an answer, the session may already be at the next question.
  const isCurrentQuestion = answeredQuestionIndex === currentQuestionIndex;
  if (isCurrentQuestion) chatTurn.dispatchIfSessionActive(SearchBot.addQuestionResponse(answer));
  if (hasNextQuestion) {
    if (isCurrentQuestion) chatTurn.dispatchIfSessionActive(SearchBot.incrementQuestionIndex());
    return chatTurn.addMessagesAfterDelay(createQuestionnaireMessage(questionnaire, nextQuestionIndex));
  }

  const { responses } = getSession();
  const { summary } = await chatTurn.waitForResponse(SearchBotService.submitAnswers(chatTurn.sessionID, { responses }));
  const formattedSummary = putSentencesOnOwnLines(summary);
  chatTurn.dispatchIfSessionActive(SearchBot.setSummary(formattedSummary));
  chatTurn.setStep(Steps.CHECK_SUMMARY);
  const summaryQuestion = createQuestion(BOT_MESSAGES.CHECK_SUMMARY, { choices: ['Yes', 'No'] });
  await chatTurn.addMessagesAfterDelay(createBotMessage(formattedSummary), summaryQuestion);
}

/** Asks for notes if the patient has confirmed the summary. Otherwise, lets the patient edit the summary. */
export function handleSummaryCheck(chatTurn: ChatTurn) {
  const isCorrect = chatTurn.input.text === 'Yes';
  if (isCorrect) return askForNotes(chatTurn);
  chatTurn.setStep(Steps.EDIT_SUMMARY);
  chatTurn.dispatchIfSessionActive(SearchBot.setEditedSummary(getSession().summary), SearchBot.setEditSummary(true));
  return chatTurn.addMessagesAfterDelay(createBotMessage(BOT_MESSAGES.EDIT_SUMMARY));
}

export function askForNotes(chatTurn: ChatTurn) {
  chatTurn.setStep(Steps.OTHER_NOTES);
  const notesQuestion = createQuestion(BOT_MESSAGES.OTHER_NOTES, {
    choices: ['None'],
    additionalChoices: [createInputChoice('Type Answer')],
  });
  return chatTurn.addMessagesAfterDelay(notesQuestion);
}

/** Sends the summary and the patient's notes to the assistant, and then shows the recommended specialties. */
export async function handleNotes(chatTurn: ChatTurn, { skipIntroMessages }: Options) {
  const { firstName = '', summary } = getSession();
  if (!skipIntroMessages) {
    const processingText = BOT_MESSAGES.RECOMMENDATION__PROCESSING(firstName);
    // Don't wait for this message, so that the request starts at once.
    void chatTurn.addMessagesAfterDelay(createBotMessage(processingText));
  }
  const request = SearchBotService.confirmAnswers(chatTurn.sessionID, { summary, othernotes: chatTurn.input.text });
  const { recommendations } = await chatTurn.waitForResponse(request);

  // The chat only shows specialties from the directory, and the patient needs at least one specialty to continue.
  await chatTurn.ensureReferenceData();
  const directorySpecialties = store.getState().Booking['doctor-specializations'];
  const hasKnownSpecialty = recommendations.some(({ specialty }) =>
    directorySpecialties.some(({ name }) => name === specialty),
  );
  if (!hasKnownSpecialty) throw new Error('The directory contains none of the recommended specialties.');

  chatTurn.dispatchIfSessionActive(SearchBot.setRecommendations(recommendations));
  chatTurn.setStep(Steps.RECOMMENDATION);
  await chatTurn.addMessagesAfterDelay(
    createBotMessage(BOT_MESSAGES.RECOMMENDATION),
    createBotMessage('', BubbleType.SPECIALIZATION_RECOMMENDATION),
  );
}
