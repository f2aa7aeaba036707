import { store } from '@/core/store/store';

import { BOT_MESSAGES, BubbleType, BotQuestionSequence as Steps } from '../constants';
import { createBotMessage, createQuestion, toInput } from '../messages';
import { SearchBotService } from '../service';
import { SearchBot } from '../slice';
import type { ComplaintResponse } from '../types';
import { storedSession, type Turn } from './Turn';

type Options = { skipIntroMessages: boolean };

const newLineSentences = (text: string): string => text.replace(/([.!?])\s/g, '$1\n\n');

const questionAt = (reply: ComplaintResponse | null, questionIndex: number) =>
  createBotMessage(reply?.questions[questionIndex]?.question ?? '', BubbleType.QUESTION, {
    choices: reply?.questions[questionIndex]?.choices,
    additionalChoices: [toInput('Or type your answer')],
    isQuestionnaire: true,
    questionIndex,
  });

/** What a concern's reply changes, and what the assistant then says. */
export const questionnaireStart = (complaint: string, reply: ComplaintResponse) => ({
  actions: [
    SearchBot.setQuestions(reply),
    SearchBot.saveComplaint(complaint),
    SearchBot.setCurrSeqIndex(Steps.QUESTIONNAIRE),
  ],
  messages: [
    createBotMessage(
      'To make sure I find the right doctors for you, please tell me more about your health concern by answering the following questions:',
    ),
    questionAt(reply, 0),
  ],
});

export async function takeConcern(turn: Turn, { skipIntroMessages }: Options) {
  const { firstName = '', age = 0, gender = 0 } = storedSession();
  const complaint = turn.input.text;
  if (!skipIntroMessages) void turn.say(createBotMessage(BOT_MESSAGES.INTRO__END(firstName)));
  const reply = await turn.waitFor(SearchBotService.sendChiefComplaint(turn.sessionID, { age, gender, complaint }));
  const { actions, messages } = questionnaireStart(complaint, reply);
  turn.dispatch(...actions);
  await turn.say(...messages);
}

export async function takeAnswer(turn: Turn) {
  const { text, questionIndex } = turn.input;
  const { questions, questionIndex: present } = storedSession();
  const isLast = questionIndex + 1 >= (questions?.questions.length ?? 0);
  // After a restart the answer may be recorded already, with only the next question missing.
  if (present === questionIndex) {
    turn.dispatch(SearchBot.addQuestionResponse(text));
    if (!isLast) turn.dispatch(SearchBot.incrementQuestionIndex());
  }
  if (!isLast) return turn.say(questionAt(questions, questionIndex + 1));

  const { responses } = storedSession();
  const reply = await turn.waitFor(SearchBotService.submitAnswers(turn.sessionID, { responses }));
  const summary = newLineSentences(reply.summary);
  turn.dispatch(SearchBot.setSummary(summary));
  turn.goTo(Steps.CHECK_SUMMARY);
  await turn.say(createBotMessage(summary), createQuestion(BOT_MESSAGES.CHECK_SUMMARY, ['Yes', 'No']));
}

export function checkSummary(turn: Turn) {
  if (turn.input.text === 'Yes') return askForNotes(turn);
  turn.goTo(Steps.EDIT_SUMMARY);
  turn.dispatch(SearchBot.setEditedSummary(storedSession().summary), SearchBot.setEditSummary(true));
  return turn.say(createBotMessage(BOT_MESSAGES.EDIT_SUMMARY));
}

export function askForNotes(turn: Turn) {
  turn.goTo(Steps.OTHER_NOTES);
  return turn.say(createQuestion(BOT_MESSAGES.OTHER_NOTES, ['None'], toInput('Type Answer')));
}

export async function takeNotes(turn: Turn, { skipIntroMessages }: Options) {
  const { firstName = '', summary } = storedSession();
  if (!skipIntroMessages) void turn.say(createBotMessage(BOT_MESSAGES.RECOMMENDATION__PROCESSING(firstName)));
  const body = { summary, othernotes: turn.input.text };
  const { recommendations } = await turn.waitFor(SearchBotService.confirmAnswers(turn.sessionID, body));
  // Only what the directory lists gets a card, and without a card the chat has no way on.
  await turn.waitForLists();
  const listed = store.getState().Booking['doctor-specializations'];
  if (!recommendations.some(({ specialty }) => listed.some(({ name }) => name === specialty))) return Promise.reject();
  turn.dispatch(SearchBot.setRecommendations(recommendations));
  turn.goTo(Steps.RECOMMENDATION);
  await turn.say(
    createBotMessage(BOT_MESSAGES.RECOMMENDATION),
    createBotMessage('', BubbleType.SPECIALIZATION_RECOMMENDATION),
  );
}
