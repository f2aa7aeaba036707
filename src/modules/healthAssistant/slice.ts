import { type ActionsOf, createReducer } from '@/core/store/createReducer';
import type { BookingFilters, DoctorSearchResult } from '@/modules/directory/types';

import { BotQuestionSequence, BubbleType } from './constants';
import { createBotMessage, initialMessagesState } from './messages';
import type { ChatMessage, Questionnaire, Recommendation, Session, SessionDetails, Step, UserInput } from './types';

export type SearchBotState = { sessionObj: Session };

const initialSession: Session = {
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
  /** If `sessionID` has changed, also resets all other data of the session. */
  saveSessionDetails: (payload: SessionDetails) => ({ type: 'SearchBot/saveSessionDetails', payload }) as const,
  resetMessages: () => ({ type: 'SearchBot/resetMessages' }) as const,
  /** If `payload` is a list, its newest message comes first. */
  addMessages: (payload: ChatMessage | ChatMessage[]) => ({ type: 'SearchBot/addMessages', payload }) as const,
  removeMessageByID: (payload: string) => ({ type: 'SearchBot/removeMessageByID', payload }) as const,
  addTypingBubble: () =>
    ({ type: 'SearchBot/addTypingBubble', payload: createBotMessage('', BubbleType.TYPING) }) as const,
  removeTypingBubble: () => ({ type: 'SearchBot/removeTypingBubble' }) as const,
  setQuestions: (payload: Questionnaire) => ({ type: 'SearchBot/setQuestions', payload }) as const,
  /** Saves or replaces the answer to the current question. */
  addQuestionResponse: (payload: string) => ({ type: 'SearchBot/addQuestionResponse', payload }) as const,
  incrementQuestionIndex: () => ({ type: 'SearchBot/incrementQuestionIndex' }) as const,
  setSummary: (payload: string) => ({ type: 'SearchBot/setSummary', payload }) as const,
  setEditSummary: (payload: boolean) => ({ type: 'SearchBot/setEditSummary', payload }) as const,
  setEditedSummary: (payload: string) => ({ type: 'SearchBot/setEditedSummary', payload }) as const,
  setRecommendations: (payload: Recommendation[]) => ({ type: 'SearchBot/setRecommendations', payload }) as const,
  setCurrSeqIndex: (payload: Step) => ({ type: 'SearchBot/setCurrSeqIndex', payload }) as const,
  setSearchFilter: (payload: BookingFilters) => ({ type: 'SearchBot/setSearchFilter', payload }) as const,
  addDoctorRecommendations: (payload: { id: string; doctors: DoctorSearchResult[] }) =>
    ({ type: 'SearchBot/addDoctorRecommendations', payload }) as const,
  addDoctorSearchFilters: (payload: { id: string; filters: BookingFilters }) =>
    ({ type: 'SearchBot/addDoctorSearchFilters', payload }) as const,
  setLastValidFilterID: (payload: string) => ({ type: 'SearchBot/setLastValidFilterID', payload }) as const,
  setUnansweredInput: (payload: UserInput | undefined) => ({ type: 'SearchBot/setUnanswered', payload }) as const,
  resetSession: () => ({ type: 'SearchBot/resetSession' }) as const,
  saveComplaint: (payload: string) => ({ type: 'SearchBot/SaveComplaint', payload }) as const,
  saveIntakeSummary: (payload: string) => ({ type: 'SearchBot/SaveIntakeSummary', payload }) as const,
};

/** Check this before storing a response, because the patient may have ended the session or started another one. */
export const isActiveSession = ({ sessionObj }: SearchBotState, sessionID: string): boolean =>
  sessionObj.sessionID === sessionID && sessionObj.currSeqIndex !== BotQuestionSequence.SESSION_END;

const updateSession = ({ sessionObj }: SearchBotState, changes: Partial<Session>): SearchBotState => ({
  sessionObj: { ...sessionObj, ...changes },
});

const createSetter =
  <Field extends keyof Session>(field: Field) =>
  (state: SearchBotState, { payload }: { payload: Session[Field] }) =>
    updateSession(state, { [field]: payload });

function addMessages(state: SearchBotState, { payload }: { payload: ChatMessage | ChatMessage[] }): SearchBotState {
  const newMessages = [payload].flat();
  return updateSession(state, { messages: [...newMessages, ...state.sessionObj.messages] });
}

function removeMessages(state: SearchBotState, shouldRemove: (message: ChatMessage) => boolean): SearchBotState {
  const remainingMessages = state.sessionObj.messages.filter((message) => !shouldRemove(message));
  return updateSession(state, { messages: remainingMessages });
}

export const searchBotReducer = createReducer<SearchBotState, ActionsOf<typeof SearchBot>>(
  { sessionObj: initialSession },
  {
    'SearchBot/saveSessionDetails': ({ sessionObj }, { payload: details }) => {
      const isSameSession = sessionObj.sessionID === details.sessionID;
      const session = isSameSession ? sessionObj : initialSession;
      return { sessionObj: { ...session, ...details } };
    },
    'SearchBot/resetMessages': (state) => updateSession(state, { messages: initialSession.messages }),
    'SearchBot/addMessages': addMessages,
    'SearchBot/removeMessageByID': (state, { payload: messageID }) =>
      removeMessages(state, ({ _id }) => _id === messageID),
    'SearchBot/addTypingBubble': addMessages,
    'SearchBot/removeTypingBubble': (state) =>
      removeMessages(state, ({ bubbleType }) => bubbleType === BubbleType.TYPING),
    'SearchBot/setQuestions': createSetter('questions'),
    'SearchBot/addQuestionResponse': (state, { payload: response }) => {
      const { responses, questionIndex } = state.sessionObj;
      const previousResponses = responses.slice(0, questionIndex);
      return updateSession(state, { responses: [...previousResponses, response] });
    },
    'SearchBot/incrementQuestionIndex': (state) =>
      updateSession(state, { questionIndex: state.sessionObj.questionIndex + 1 }),
    'SearchBot/setSummary': createSetter('summary'),
    'SearchBot/setEditSummary': createSetter('editSummary'),
    'SearchBot/setEditedSummary': createSetter('editedSummary'),
    'SearchBot/setRecommendations': createSetter('recoms'),
    'SearchBot/setCurrSeqIndex': createSetter('currSeqIndex'),
    'SearchBot/setSearchFilter': createSetter('searchFilter'),
    'SearchBot/addDoctorRecommendations': (state, { payload: { id, doctors } }) => {
      const { doctorRecommendationsObj } = state.sessionObj;
      return updateSession(state, { doctorRecommendationsObj: { ...doctorRecommendationsObj, [id]: doctors } });
    },
    'SearchBot/addDoctorSearchFilters': (state, { payload: { id, filters } }) => {
      const { doctorSearchFilters } = state.sessionObj;
      return updateSession(state, { doctorSearchFilters: { ...doctorSearchFilters, [id]: filters } });
    },
    'SearchBot/setLastValidFilterID': createSetter('lastValidFilterID'),
    'SearchBot/setUnanswered': createSetter('unanswered'),
    'SearchBot/resetSession': () => ({ sessionObj: initialSession }),
    'SearchBot/SaveComplaint': createSetter('complaint'),
    'SearchBot/SaveIntakeSummary': createSetter('intakesummary'),
  },
);
