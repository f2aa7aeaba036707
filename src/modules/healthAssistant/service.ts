import { logCrash } from '@/core/logging/logging';
import { _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import type { Schema } from '@/core/schemas/schema';
import { store } from '@/core/store/store';

import { ENDPOINTS } from './endpoints';
import { answersReply, assistantReply, complaintReply, confirmationReply, doneReply, sessionReply } from './schemas';
import { isGoingOn, SearchBot } from './slice';

/** In seconds, for the calls in which the assistant thinks. */
const thinking = 30;

/** A refusal is a failure like any other. */
async function post<Value>(
  operation: string,
  at: () => string,
  body: object,
  shape: Schema<Value>,
  timeoutSeconds = 10,
) {
  try {
    return parseAs(shape)(await _post(at(), undefined, body, { timeoutSeconds }));
  } catch (failure) {
    logCrash('SearchBotService', operation)(failure);
    return Promise.reject();
  }
}

export const SearchBotService = {
  startSession: (token: string) =>
    post('startSession', () => ENDPOINTS.searchBotSession, { token, source: 'mobile' }, sessionReply),

  sendChiefComplaint: (session: string, body: { age: number; gender: number; complaint: string }) =>
    post('sendChiefComplaint', () => ENDPOINTS.chiefComplaint(session), body, complaintReply, thinking),

  submitAnswers: (session: string, body: { responses: string[] }) =>
    post('submitAnswers', () => ENDPOINTS.submitAnswers(session), body, answersReply),

  async confirmAnswers(session: string, body: { summary: string; othernotes: string }) {
    const at = () => ENDPOINTS.confirmAnswers(session);
    const reply = await post('confirmAnswers', at, body, confirmationReply, thinking);
    if (reply.intakesummary && isGoingOn(store.getState().SearchBot, session)) {
      store.dispatch(SearchBot.saveIntakeSummary(reply.intakesummary));
    }
    return reply;
  },

  askAssistant: (session: string, body: { userinput: string }) =>
    post('askAssistant', () => ENDPOINTS.askAssistant(session), body, assistantReply, thinking),

  informAssistant: (session: string, body: { systeminput: string }) =>
    post('informAssistant', () => ENDPOINTS.informAssistant(session), body, doneReply, thinking),

  sendFeedback: (session: string, body: { helpful: boolean; recommendationfeedback: string }) =>
    post('sendFeedback', () => ENDPOINTS.feedback(session), body, doneReply),
};
