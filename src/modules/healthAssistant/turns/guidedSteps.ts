import { store } from '@/core/store/store';

import { BOT_MESSAGES, BubbleType, BotQuestionSequence as Steps } from '../constants';
import { createBotMessage, createInputChoice, createQuestion } from '../messages';
import { SearchBotService } from '../service';
import { SearchBot } from '../slice';
import type { ComplaintResponse } from '../types';
import { getSession, type Turn } from './Turn';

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
export const startQuestionnaire = (complaint: string, questionnaire: ComplaintResponse) => ({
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
export async function handleConcern(turn: Turn, { skipIntroMessages }: Options) {
  const { firstName = '', age = 0, gender = 0 } = getSession();
  const complaint = turn.input.text;
  if (!skipIntroMessages) void turn.addMessagesAfterDelay(createBotMessage(BOT_MESSAGES.INTRO__END(firstName)));
  const request = SearchBotService.sendChiefComplaint(turn.sessionID, { age, gender, complaint });
  const questionnaire = await turn.waitForResponse(request);
  const { actions, messages } = startQuestionnaire(complaint, questionnaire);
  turn.dispatch(...actions);
  await turn.addMessagesAfterDelay(...messages);
}

/**
 * Saves the patient's answer and asks the next question. After the last question, shows a summary of the answers and
 * asks whether it is correct.
 */
export async function handleAnswer(turn: Turn) {
  const { text, questionIndex } = turn.input;
  const { questions: questionnaire, questionIndex: currentQuestionIndex } = getSession();
  const questionCount = questionnaire?.questions.length ?? 0;
  const isLastQuestion = questionIndex + 1 >= questionCount;
  // If the app was closed before the next question appeared, the answer is already in the store. After the last
  // question, the index stays the same, so a retry saves the answer again, which replaces the stored answer.
  const isAnswerUnsaved = currentQuestionIndex === questionIndex;
  if (isAnswerUnsaved) {
    turn.dispatch(SearchBot.addQuestionResponse(text));
    if (!isLastQuestion) turn.dispatch(SearchBot.incrementQuestionIndex());
  }
  if (!isLastQuestion) {
    return turn.addMessagesAfterDelay(createQuestionnaireMessage(questionnaire, questionIndex + 1));
  }

  const { responses } = getSession();
  const { summary } = await turn.waitForResponse(SearchBotService.submitAnswers(turn.sessionID, { responses }));
  const formattedSummary = putSentencesOnOwnLines(summary);
  turn.dispatch(SearchBot.setSummary(formattedSummary));
  turn.setStep(Steps.CHECK_SUMMARY);
  const summaryQuestion = createQuestion(BOT_MESSAGES.CHECK_SUMMARY, ['Yes', 'No']);
  await turn.addMessagesAfterDelay(createBotMessage(formattedSummary), summaryQuestion);
}

/** If the patient has confirmed the summary of the answers, asks for notes. Otherwise, lets the patient edit it. */
export function handleSummaryCheck(turn: Turn) {
  const isCorrect = turn.input.text === 'Yes';
  if (isCorrect) return askForNotes(turn);
  turn.setStep(Steps.EDIT_SUMMARY);
  turn.dispatch(SearchBot.setEditedSummary(getSession().summary), SearchBot.setEditSummary(true));
  return turn.addMessagesAfterDelay(createBotMessage(BOT_MESSAGES.EDIT_SUMMARY));
}

export function askForNotes(turn: Turn) {
  turn.setStep(Steps.OTHER_NOTES);
  const notesQuestion = createQuestion(BOT_MESSAGES.OTHER_NOTES, ['None'], createInputChoice('Type Answer'));
  return turn.addMessagesAfterDelay(notesQuestion);
}

/** Sends the summary and the patient's notes to the assistant, and then shows the specialties that it recommends. */
export async function handleNotes(turn: Turn, { skipIntroMessages }: Options) {
  const { firstName = '', summary } = getSession();
  if (!skipIntroMessages) {
    const processingText = BOT_MESSAGES.RECOMMENDATION__PROCESSING(firstName);
    void turn.addMessagesAfterDelay(createBotMessage(processingText));
  }
  const request = SearchBotService.confirmAnswers(turn.sessionID, { summary, othernotes: turn.input.text });
  const { recommendations } = await turn.waitForResponse(request);

  // The chat only shows specialties from the directory. Without specialties, the patient couldn't continue.
  await turn.ensureReferenceData();
  const directorySpecialties = store.getState().Booking['doctor-specializations'];
  const hasKnownSpecialty = recommendations.some(({ specialty }) =>
    directorySpecialties.some(({ name }) => name === specialty),
  );
  if (!hasKnownSpecialty) throw new Error('The directory contains none of the recommended specialties.');

  turn.dispatch(SearchBot.setRecommendations(recommendations));
  turn.setStep(Steps.RECOMMENDATION);
  await turn.addMessagesAfterDelay(
    createBotMessage(BOT_MESSAGES.RECOMMENDATION),
    createBotMessage('', BubbleType.SPECIALIZATION_RECOMMENDATION),
  );
}
