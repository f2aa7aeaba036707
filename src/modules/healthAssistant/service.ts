import { logCrash } from '@/core/logging/logging';
import { _post as sendPostRequest } from '@/core/requests/requests';
import { parseAs } from '@/core/schemas/parseAs';
import type { Schema } from '@/core/schemas/schema';
import { store } from '@/core/store/store';

import { ENDPOINTS } from './endpoints';
import {
  answersResponseSchema,
  assistantResponseSchema,
  complaintResponseSchema,
  confirmationResponseSchema,
  sessionResponseSchema,
  successResponseSchema,
} from './schemas';
import { isActiveSession, SearchBot } from './slice';

const longTimeoutSeconds = 30;

type ChatbotRequest<Value> = {
  operation: string;
  /** `ENDPOINTS` throws without a session, so `postToChatbot` must read the URL inside its `try`. */
  getUrl: () => string;
  body: object;
  schema: Schema<Value>;
  timeoutSeconds?: number;
};

/** Rejects without a reason, because the chat handles all failures in the same way. */
async function postToChatbot<Value>(request: ChatbotRequest<Value>): Promise<Value> {
  const { operation, getUrl, body, schema, timeoutSeconds = 10 } = request;
  try {
    const response = await sendPostRequest(getUrl(), undefined, body, { timeoutSeconds });
    return parseAs(schema)(response);
  } catch (failure) {
    logCrash('SearchBotService', operation)(failure);
    return Promise.reject();
  }
}

export const SearchBotService = {
  startSession: (token: string) =>
    postToChatbot({
      operation: 'startSession',
      getUrl: () => ENDPOINTS.searchBotSession,
      body: { token, source: 'mobile' },
      schema: sessionResponseSchema,
    }),

  sendChiefComplaint: (session: string, body: { age: number; gender: number; complaint: string }) =>
    postToChatbot({
      operation: 'sendChiefComplaint',
      getUrl: () => ENDPOINTS.chiefComplaint(session),
      body,
      schema: complaintResponseSchema,
      timeoutSeconds: longTimeoutSeconds,
    }),

  submitAnswers: (session: string, body: { responses: string[] }) =>
    postToChatbot({
      operation: 'submitAnswers',
      getUrl: () => ENDPOINTS.submitAnswers(session),
      body,
      schema: answersResponseSchema,
    }),

  async confirmAnswers(session: string, body: { summary: string; othernotes: string }) {
    const response = await postToChatbot({
      operation: 'confirmAnswers',
      getUrl: () => ENDPOINTS.confirmAnswers(session),
      body,
      schema: confirmationResponseSchema,
      timeoutSeconds: longTimeoutSeconds,
    });
    if (response.intakesummary && isActiveSession(store.getState().SearchBot, session)) {
      store.dispatch(SearchBot.saveIntakeSummary(response.intakesummary));
    }
    return response;
  },

  askAssistant: (session: string, body: { userinput: string }) =>
    postToChatbot({
      operation: 'askAssistant',
      getUrl: () => ENDPOINTS.askAssistant(session),
      body,
      schema: assistantResponseSchema,
      timeoutSeconds: longTimeoutSeconds,
    }),

  informAssistant: (session: string, body: { systeminput: string }) =>
    postToChatbot({
      operation: 'informAssistant',
      getUrl: () => ENDPOINTS.informAssistant(session),
      body,
      schema: successResponseSchema,
      timeoutSeconds: longTimeoutSeconds,
    }),

  sendFeedback: (session: string, body: { helpful: boolean; recommendationfeedback: string }) =>
    postToChatbot({
      operation: 'sendFeedback',
      getUrl: () => ENDPOINTS.feedback(session),
      body,
      schema: successResponseSchema,
    }),
};
