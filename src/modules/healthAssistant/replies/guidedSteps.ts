import { store } from '@/core/store/store';

import { BOT_MESSAGES, BubbleType, BotQuestionSequence as Steps } from '../constants';
import { createBotMessage, createInputChoice, createQuestion } from '../messages';
import { SearchBotService } from '../service';
import { SearchBot } from '../slice';
import type { ComplaintResponse } from '../types';
import { type AssistantReply, getSession } from './AssistantReply';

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

export async function handleConcern(reply: AssistantReply, { skipIntroMessages }: Options) {
  const { firstName = '', age = 0, gender = 0 } = getSession();
  const complaint = reply.userInput.text;
  if (!skipIntroMessages) {
    // Don't wait for this message, so that the request starts at once.
    void reply.addMessagesAfterDelay(createBotMessage(BOT_MESSAGES.INTRO__END(firstName)));
  }
  const request = SearchBotService.sendChiefComplaint(reply.sessionID, { age, gender, complaint });
  const questionnaire = await reply.waitForResponse(request);
  const { actions, messages } = createQuestionnaireStart(complaint, questionnaire);
  reply.dispatchIfSessionActive(...actions);
  await reply.addMessagesAfterDelay(...messages);
}

export async function handleAnswer(reply: AssistantReply) {
  const { text: answer, questionIndex: answeredQuestionIndex } = reply.userInput;
  const { questions: questionnaire, questionIndex: currentQuestionIndex } = getSession();
  const questionCount = questionnaire?.questions.length ?? 0;
  const nextQuestionIndex = answeredQuestionIndex + 1;
  const hasNextQuestion = nextQuestionIndex < questionCount;
  // If the app was closed before it showed the next question, the patient retries an answer that is already saved.
  const isAlreadySaved = answeredQuestionIndex !== currentQuestionIndex;
  if (!isAlreadySaved) {
    // If the patient retries the last question, this replaces the previous answer.
    reply.dispatchIfSessionActive(SearchBot.addQuestionResponse(answer));
    if (hasNextQuestion) reply.dispatchIfSessionActive(SearchBot.incrementQuestionIndex());
  }
  if (hasNextQuestion) {
    return reply.addMessagesAfterDelay(createQuestionnaireMessage(questionnaire, nextQuestionIndex));
  }

  const { responses } = getSession();
  const { summary } = await reply.waitForResponse(SearchBotService.submitAnswers(reply.sessionID, { responses }));
  const formattedSummary = putSentencesOnOwnLines(summary);
  reply.dispatchIfSessionActive(SearchBot.setSummary(formattedSummary));
  reply.setStep(Steps.CHECK_SUMMARY);
  const summaryQuestion = createQuestion(BOT_MESSAGES.CHECK_SUMMARY, { choices: ['Yes', 'No'] });
  await reply.addMessagesAfterDelay(createBotMessage(formattedSummary), summaryQuestion);
}

export function handleSummaryCheck(reply: AssistantReply) {
  const isCorrect = reply.userInput.text === 'Yes';
  if (isCorrect) return askForNotes(reply);
  reply.setStep(Steps.EDIT_SUMMARY);
  reply.dispatchIfSessionActive(SearchBot.setEditedSummary(getSession().summary), SearchBot.setEditSummary(true));
  return reply.addMessagesAfterDelay(createBotMessage(BOT_MESSAGES.EDIT_SUMMARY));
}

export function askForNotes(reply: AssistantReply) {
  reply.setStep(Steps.OTHER_NOTES);
  const notesQuestion = createQuestion(BOT_MESSAGES.OTHER_NOTES, {
    choices: ['None'],
    additionalChoices: [createInputChoice('Type Answer')],
  });
  return reply.addMessagesAfterDelay(notesQuestion);
}

export async function handleNotes(reply: AssistantReply, { skipIntroMessages }: Options) {
  const { firstName = '', summary } = getSession();
  if (!skipIntroMessages) {
    const processingText = BOT_MESSAGES.RECOMMENDATION__PROCESSING(firstName);
    // Don't wait for this message, so that the request starts at once.
    void reply.addMessagesAfterDelay(createBotMessage(processingText));
  }
  const request = SearchBotService.confirmAnswers(reply.sessionID, {
    summary,
    othernotes: reply.userInput.text,
  });
  const { recommendations } = await reply.waitForResponse(request);

  // In the next step, the patient can only choose a specialty that the doctor directory contains.
  await reply.ensureFilterLists();
  const directorySpecialties = store.getState().Booking['doctor-specializations'];
  const hasKnownSpecialty = recommendations.some(({ specialty }) =>
    directorySpecialties.some(({ name }) => name === specialty),
  );
  if (!hasKnownSpecialty) throw new Error('The directory contains none of the recommended specialties.');

  reply.dispatchIfSessionActive(SearchBot.setRecommendations(recommendations));
  reply.setStep(Steps.RECOMMENDATION);
  await reply.addMessagesAfterDelay(
    createBotMessage(BOT_MESSAGES.RECOMMENDATION),
    createBotMessage('', BubbleType.SPECIALIZATION_RECOMMENDATION),
  );
}
