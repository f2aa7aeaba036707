import { logCrash } from '@/core/logging/logging';
import { _post } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import type { Schema } from '@/core/schemas/schema';
import { store } from '@/core/store/store';

import { ENDPOINTS } from './endpoints';
import {
  answersResponseSchema,
  assistantResponseSchema,
  complaintResponseSchema,
  confirmationResponseSchema,
  doneResponseSchema,
  sessionResponseSchema,
} from './schemas';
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
    post('startSession', () => ENDPOINTS.searchBotSession, { token, source: 'mobile' }, sessionResponseSchema),

  sendChiefComplaint: (session: string, body: { age: number; gender: number; complaint: string }) =>
    post('sendChiefComplaint', () => ENDPOINTS.chiefComplaint(session), body, complaintResponseSchema, thinking),

  submitAnswers: (session: string, body: { responses: string[] }) =>
    post('submitAnswers', () => ENDPOINTS.submitAnswers(session), body, answersResponseSchema),

  async confirmAnswers(session: string, body: { summary: string; othernotes: string }) {
    const at = () => ENDPOINTS.confirmAnswers(session);
    const reply = await post('confirmAnswers', at, body, confirmationResponseSchema, thinking);
    if (reply.intakesummary && isGoingOn(store.getState().SearchBot, session)) {
      store.dispatch(SearchBot.saveIntakeSummary(reply.intakesummary));
    }
    return reply;
  },

  askAssistant: (session: string, body: { userinput: string }) =>
    post('askAssistant', () => ENDPOINTS.askAssistant(session), body, assistantResponseSchema, thinking),

  informAssistant: (session: string, body: { systeminput: string }) =>
    post('informAssistant', () => ENDPOINTS.informAssistant(session), body, doneResponseSchema, thinking),

  sendFeedback: (session: string, body: { helpful: boolean; recommendationfeedback: string }) =>
    post('sendFeedback', () => ENDPOINTS.feedback(session), body, doneResponseSchema),
};
