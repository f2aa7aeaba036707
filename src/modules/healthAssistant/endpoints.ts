/*
 * Builds the request paths of the chatbot. Starting a session uses the fixed path, and the other
 * requests insert the id which that request returns, so they need a started session.
 */
import { path } from '@/core/requests/path';

export const ENDPOINTS = {
  searchBotSession: '/searchbot/session',
  chiefComplaint: (session: string) => path`/searchbot/session/${session}/complaint`,
  submitAnswers: (session: string) => path`/searchbot/session/${session}/answers`,
  confirmAnswers: (session: string) => path`/searchbot/session/${session}/confirm`,
  askAssistant: (session: string) => path`/searchbot/session/${session}/askassistant`,
  informAssistant: (session: string) => path`/searchbot/session/${session}/informassistant`,
  feedback: (session: string) => path`/searchbot/session/${session}/feedback`,
};
