import { store } from '@/core/store/store';

import { BOT_MESSAGES, BubbleType, BotQuestionSequence as Steps } from '../constants';
import { createBotMessage, createFocusInputButton, createQuestion } from '../messages';
import { SearchBotService } from '../service';
import { SearchBot } from '../slice';
import type { Questionnaire, UserInput } from '../types';
import { type Chatbot, getSession } from './Chatbot';

export type ReplyOptions = {
  /** After a retry, leaves out the messages that the patient has already seen. */
  skipIntroMessages: boolean;
};

const putSentencesOnOwnLines = (text: string): string => text.replace(/([.!?])\s/g, '$1\n\n');

function createQuestionnaireMessage(questionnaire: Questionnaire | null, questionIndex: number) {
  const { question = '', choices } = questionnaire?.questions[questionIndex] ?? {};
  return createBotMessage(question, BubbleType.QUESTION, {
    choices,
    additionalChoices: [createFocusInputButton('Or type your answer')],
    isQuestionnaire: true,
    questionIndex,
  });
}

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
  chatbot: Chatbot,
  { text: complaint }: UserInput,
  { skipIntroMessages }: ReplyOptions,
) {
  const { firstName = '', age = 0, gender = 0 } = getSession();
  if (!skipIntroMessages) {
    // Don't wait for this message, so that the request starts at once.
    void chatbot.addMessagesAfterDelay(createBotMessage(BOT_MESSAGES.INTRO__END(firstName)));
  }
  const request = SearchBotService.sendChiefComplaint(chatbot.sessionID, { age, gender, complaint });
  const questionnaire = await chatbot.waitFor(request);
  const { actions, messages } = createQuestionnaireStart(complaint, questionnaire);
  chatbot.dispatchIfSessionActive(...actions);
  await chatbot.addMessagesAfterDelay(...messages);
}

export async function handleAnswer(chatbot: Chatbot, input: UserInput) {
  const { text: answer, questionIndex: answeredQuestionIndex } = input;
  const { questions: questionnaire, questionIndex: currentQuestionIndex } = getSession();
  const questionCount = questionnaire?.questions.length ?? 0;
  const nextQuestionIndex = answeredQuestionIndex + 1;
  const hasNextQuestion = nextQuestionIndex < questionCount;
  // After a retry, the answer can already be saved. `currentQuestionIndex` then belongs to the next question.
  const isAlreadySaved = answeredQuestionIndex !== currentQuestionIndex;
  if (!isAlreadySaved) {
    // After a retry of the final question, this replaces the saved answer.
    chatbot.dispatchIfSessionActive(SearchBot.addQuestionResponse(answer));
    if (hasNextQuestion) chatbot.dispatchIfSessionActive(SearchBot.incrementQuestionIndex());
  }
  if (hasNextQuestion) {
    return chatbot.addMessagesAfterDelay(createQuestionnaireMessage(questionnaire, nextQuestionIndex));
  }

  const { responses } = getSession();
  const { summary } = await chatbot.waitFor(SearchBotService.submitAnswers(chatbot.sessionID, { responses }));
  const formattedSummary = putSentencesOnOwnLines(summary);
  chatbot.dispatchIfSessionActive(SearchBot.setSummary(formattedSummary));
  chatbot.setStep(Steps.CHECK_SUMMARY);
  const summaryQuestion = createQuestion(BOT_MESSAGES.CHECK_SUMMARY, { choices: ['Yes', 'No'] });
  await chatbot.addMessagesAfterDelay(createBotMessage(formattedSummary), summaryQuestion);
}

export function handleSummaryCheck(chatbot: Chatbot, { text: answer }: UserInput) {
  const isCorrect = answer === 'Yes';
  if (isCorrect) return askForNotes(chatbot);
  chatbot.setStep(Steps.EDIT_SUMMARY);
  chatbot.dispatchIfSessionActive(SearchBot.setEditedSummary(getSession().summary), SearchBot.setEditSummary(true));
  return chatbot.addMessagesAfterDelay(createBotMessage(BOT_MESSAGES.EDIT_SUMMARY));
}

export function askForNotes(chatbot: Chatbot) {
  chatbot.setStep(Steps.OTHER_NOTES);
  const notesQuestion = createQuestion(BOT_MESSAGES.OTHER_NOTES, {
    choices: ['None'],
    additionalChoices: [createFocusInputButton('Type Answer')],
  });
  return chatbot.addMessagesAfterDelay(notesQuestion);
}

export async function handleNotes(
  chatbot: Chatbot,
  { text: patientNotes }: UserInput,
  { skipIntroMessages }: ReplyOptions,
) {
  const { firstName = '', summary } = getSession();
  if (!skipIntroMessages) {
    const processingText = BOT_MESSAGES.RECOMMENDATION__PROCESSING(firstName);
    // Don't wait for this message, so that the request starts at once.
    void chatbot.addMessagesAfterDelay(createBotMessage(processingText));
  }
  const request = SearchBotService.confirmAnswers(chatbot.sessionID, { summary, othernotes: patientNotes });
  const { recommendations } = await chatbot.waitFor(request);

  // In the next step, the patient can only choose a specialty that the doctor directory contains.
  await chatbot.ensureFilterListsLoaded();
  const directorySpecialties = store.getState().Booking['doctor-specializations'];
  const hasKnownSpecialty = recommendations.some(({ specialty }) =>
    directorySpecialties.some(({ name }) => name === specialty),
  );
  if (!hasKnownSpecialty) throw new Error('The directory contains none of the recommended specialties.');

  chatbot.dispatchIfSessionActive(SearchBot.setRecommendations(recommendations));
  chatbot.setStep(Steps.RECOMMENDATION);
  await chatbot.addMessagesAfterDelay(
    createBotMessage(BOT_MESSAGES.RECOMMENDATION),
    createBotMessage('', BubbleType.SPECIALIZATION_RECOMMENDATION),
  );
}
