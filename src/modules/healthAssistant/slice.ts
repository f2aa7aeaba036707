import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import type { BookingFilters, PreparedHit } from '@/modules/directory/types';

import { BotQuestionSequence, BubbleType } from './constants';
import { createBotMessage, initialMessagesState } from './messages';
import type { ChatMessage, ComplaintResponse, Input, Recommendation, Session, SessionDetails, Step } from './types';

export type SearchBotState = { sessionObj: Session };

const fresh: Session = {
  messages: initialMessagesState(),
  questions: null,
  questionIndex: 0,
  responses: [],
  summary: '',
  editSummary: false,
  editedSummary: '',
  recoms: [],
  currSeqIndex: BotQuestionSequence.INTRO__START,
  doctorRecommendationsObj: {},
  doctorSearchFilters: {},
  lastValidFilterID: '',
};

export const SearchBot = {
  /** Another session than the stored one starts afresh. */
  saveSessionDetails: (payload: SessionDetails) => ({ type: 'SearchBot/saveSessionDetails', payload }) as const,
  resetMessages: () => ({ type: 'SearchBot/resetMessages' }) as const,
  /** The newest first. */
  addMessages: (payload: ChatMessage | ChatMessage[]) => ({ type: 'SearchBot/addMessages', payload }) as const,
  removeMessageByID: (payload: string) => ({ type: 'SearchBot/removeMessageByID', payload }) as const,
  addTypingBubble: () =>
    ({ type: 'SearchBot/addTypingBubble', payload: createBotMessage('', BubbleType.TYPING) }) as const,
  removeTypingBubble: () => ({ type: 'SearchBot/removeTypingBubble' }) as const,
  setQuestions: (payload: ComplaintResponse) => ({ type: 'SearchBot/setQuestions', payload }) as const,
  /** Answers the present question; a second answer takes the first one's place. */
  addQuestionResponse: (payload: string) => ({ type: 'SearchBot/addQuestionResponse', payload }) as const,
  incrementQuestionIndex: () => ({ type: 'SearchBot/incrementQuestionIndex' }) as const,
  setSummary: (payload: string) => ({ type: 'SearchBot/setSummary', payload }) as const,
  setEditSummary: (payload: boolean) => ({ type: 'SearchBot/setEditSummary', payload }) as const,
  setEditedSummary: (payload: string) => ({ type: 'SearchBot/setEditedSummary', payload }) as const,
  setRecommendations: (payload: Recommendation[]) => ({ type: 'SearchBot/setRecommendations', payload }) as const,
  setCurrSeqIndex: (payload: Step) => ({ type: 'SearchBot/setCurrSeqIndex', payload }) as const,
  setSearchFilter: (payload: BookingFilters) => ({ type: 'SearchBot/setSearchFilter', payload }) as const,
  addDoctorRecommendations: (payload: { id: string; doctors: PreparedHit[] }) =>
    ({ type: 'SearchBot/addDoctorRecommendations', payload }) as const,
  addDoctorSearchFilters: (payload: { id: string; filters: BookingFilters }) =>
    ({ type: 'SearchBot/addDoctorSearchFilters', payload }) as const,
  setLastValidFilterID: (payload: string) => ({ type: 'SearchBot/setLastValidFilterID', payload }) as const,
  setUnanswered: (payload?: Input) => ({ type: 'SearchBot/setUnanswered', payload }) as const,
  resetSession: () => ({ type: 'SearchBot/resetSession' }) as const,
  saveComplaint: (payload: string) => ({ type: 'SearchBot/SaveComplaint', payload }) as const,
  saveIntakeSummary: (payload: string) => ({ type: 'SearchBot/SaveIntakeSummary', payload }) as const,
};

/** Whether this is the stored conversation, and not over: only then does a reply count. */
export const isGoingOn = ({ sessionObj }: SearchBotState, sessionID: string): boolean =>
  sessionObj.sessionID === sessionID && sessionObj.currSeqIndex !== BotQuestionSequence.SESSION_END;

const changed = ({ sessionObj }: SearchBotState, change: (session: Session) => Partial<Session>): SearchBotState => ({
  sessionObj: { ...sessionObj, ...change(sessionObj) },
});

const sets =
  <Field extends keyof Session>(field: Field) =>
  (state: SearchBotState, { payload }: { payload: Session[Field] }) =>
    changed(state, () => ({ [field]: payload }));

const addsMessages = (state: SearchBotState, { payload }: { payload: ChatMessage | ChatMessage[] }) =>
  changed(state, ({ messages }) => ({ messages: [...[payload].flat(), ...messages] }));

export const searchBotReducer = createReducer<SearchBotState, ActionsOf<typeof SearchBot>>(
  { sessionObj: fresh },
  {
    'SearchBot/saveSessionDetails': ({ sessionObj }, { payload }) => ({
      sessionObj: { ...(sessionObj.sessionID === payload.sessionID ? sessionObj : fresh), ...payload },
    }),
    'SearchBot/resetMessages': (state) => changed(state, () => ({ messages: fresh.messages })),
    'SearchBot/addMessages': addsMessages,
    'SearchBot/removeMessageByID': (state, { payload }) =>
      changed(state, ({ messages }) => ({ messages: messages.filter(({ _id }) => _id !== payload) })),
    'SearchBot/addTypingBubble': addsMessages,
    'SearchBot/removeTypingBubble': (state) =>
      changed(state, ({ messages }) => ({
        messages: messages.filter(({ bubbleType }) => bubbleType !== BubbleType.TYPING),
      })),
    'SearchBot/setQuestions': sets('questions'),
    'SearchBot/addQuestionResponse': (state, { payload }) =>
      changed(state, ({ responses, questionIndex }) => ({
        responses: [...responses.slice(0, questionIndex), payload],
      })),
    'SearchBot/incrementQuestionIndex': (state) =>
      changed(state, ({ questionIndex }) => ({ questionIndex: questionIndex + 1 })),
    'SearchBot/setSummary': sets('summary'),
    'SearchBot/setEditSummary': sets('editSummary'),
    'SearchBot/setEditedSummary': sets('editedSummary'),
    'SearchBot/setRecommendations': sets('recoms'),
    'SearchBot/setCurrSeqIndex': sets('currSeqIndex'),
    'SearchBot/setSearchFilter': sets('searchFilter'),
    'SearchBot/addDoctorRecommendations': (state, { payload: { id, doctors } }) =>
      changed(state, (now) => ({ doctorRecommendationsObj: { ...now.doctorRecommendationsObj, [id]: doctors } })),
    'SearchBot/addDoctorSearchFilters': (state, { payload: { id, filters } }) =>
      changed(state, (now) => ({ doctorSearchFilters: { ...now.doctorSearchFilters, [id]: filters } })),
    'SearchBot/setLastValidFilterID': sets('lastValidFilterID'),
    'SearchBot/setUnanswered': sets('unanswered'),
    'SearchBot/resetSession': () => ({ sessionObj: fresh }),
    'SearchBot/SaveComplaint': sets('complaint'),
    'SearchBot/SaveIntakeSummary': sets('intakesummary'),
  },
);
