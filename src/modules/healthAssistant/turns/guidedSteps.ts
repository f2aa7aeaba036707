import { store } from '@/core/store/store';

import { BOT_MESSAGES, BubbleType, BotQuestionSequence as Steps } from '../constants';
import { createBotMessage, createInputChoice, createQuestion } from '../messages';
import { SearchBotService } from '../service';
import { SearchBot } from '../slice';
import type { ComplaintResponse } from '../types';
import { type AssistantTurn, getSession } from './AssistantTurn';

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

export async function handleConcern(assistantTurn: AssistantTurn, { skipIntroMessages }: Options) {
  const { firstName = '', age = 0, gender = 0 } = getSession();
  const complaint = assistantTurn.userInput.text;
  if (!skipIntroMessages) {
    // Don't wait for this message, so that the request starts at once.
    void assistantTurn.addMessagesAfterDelay(createBotMessage(BOT_MESSAGES.INTRO__END(firstName)));
  }
  const request = SearchBotService.sendChiefComplaint(assistantTurn.sessionID, { age, gender, complaint });
  const questionnaire = await assistantTurn.waitForResponse(request);
  const { actions, messages } = createQuestionnaireStart(complaint, questionnaire);
  assistantTurn.dispatchIfSessionActive(...actions);
  await assistantTurn.addMessagesAfterDelay(...messages);
}

export async function handleAnswer(assistantTurn: AssistantTurn) {
  const { text: answer, questionIndex: answeredQuestionIndex } = assistantTurn.userInput;
  const { questions: questionnaire, questionIndex: currentQuestionIndex } = getSession();
  const questionCount = questionnaire?.questions.length ?? 0;
  const nextQuestionIndex = answeredQuestionIndex + 1;
  const hasNextQuestion = nextQuestionIndex < questionCount;
  // After a restart of the app, the patient can retry an answer that is already saved.
  const isAlreadySaved = answeredQuestionIndex !== currentQuestionIndex;
  if (!isAlreadySaved) {
    assistantTurn.dispatchIfSessionActive(SearchBot.addQuestionResponse(answer));
    if (hasNextQuestion) assistantTurn.dispatchIfSessionActive(SearchBot.incrementQuestionIndex());
  }
  if (hasNextQuestion) {
    return assistantTurn.addMessagesAfterDelay(createQuestionnaireMessage(questionnaire, nextQuestionIndex));
  }

  const { responses } = getSession();
  const { summary } = await assistantTurn.waitForResponse(
    SearchBotService.submitAnswers(assistantTurn.sessionID, { responses }),
  );
  const formattedSummary = putSentencesOnOwnLines(summary);
  assistantTurn.dispatchIfSessionActive(SearchBot.setSummary(formattedSummary));
  assistantTurn.setStep(Steps.CHECK_SUMMARY);
  const summaryQuestion = createQuestion(BOT_MESSAGES.CHECK_SUMMARY, { choices: ['Yes', 'No'] });
  await assistantTurn.addMessagesAfterDelay(createBotMessage(formattedSummary), summaryQuestion);
}

export function handleSummaryCheck(assistantTurn: AssistantTurn) {
  const isCorrect = assistantTurn.userInput.text === 'Yes';
  if (isCorrect) return askForNotes(assistantTurn);
  assistantTurn.setStep(Steps.EDIT_SUMMARY);
  assistantTurn.dispatchIfSessionActive(
    SearchBot.setEditedSummary(getSession().summary),
    SearchBot.setEditSummary(true),
  );
  return assistantTurn.addMessagesAfterDelay(createBotMessage(BOT_MESSAGES.EDIT_SUMMARY));
}

export function askForNotes(assistantTurn: AssistantTurn) {
  assistantTurn.setStep(Steps.OTHER_NOTES);
  const notesQuestion = createQuestion(BOT_MESSAGES.OTHER_NOTES, {
    choices: ['None'],
    additionalChoices: [createInputChoice('Type Answer')],
  });
  return assistantTurn.addMessagesAfterDelay(notesQuestion);
}

export async function handleNotes(assistantTurn: AssistantTurn, { skipIntroMessages }: Options) {
  const { firstName = '', summary } = getSession();
  if (!skipIntroMessages) {
    const processingText = BOT_MESSAGES.RECOMMENDATION__PROCESSING(firstName);
    // Don't wait for this message, so that the request starts at once.
    void assistantTurn.addMessagesAfterDelay(createBotMessage(processingText));
  }
  const request = SearchBotService.confirmAnswers(assistantTurn.sessionID, {
    summary,
    othernotes: assistantTurn.userInput.text,
  });
  const { recommendations } = await assistantTurn.waitForResponse(request);

  // The patient can't continue without a specialty that the directory contains.
  await assistantTurn.ensureReferenceData();
  const directorySpecialties = store.getState().Booking['doctor-specializations'];
  const hasKnownSpecialty = recommendations.some(({ specialty }) =>
    directorySpecialties.some(({ name }) => name === specialty),
  );
  if (!hasKnownSpecialty) throw new Error('The directory contains none of the recommended specialties.');

  assistantTurn.dispatchIfSessionActive(SearchBot.setRecommendations(recommendations));
  assistantTurn.setStep(Steps.RECOMMENDATION);
  await assistantTurn.addMessagesAfterDelay(
    createBotMessage(BOT_MESSAGES.RECOMMENDATION),
    createBotMessage('', BubbleType.SPECIALIZATION_RECOMMENDATION),
  );
}
