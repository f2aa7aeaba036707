import type { Infer } from '@/core/schemas/schema';
import type { BookingFilters, DoctorSearchResult } from '@/modules/directory/types';
import type { DoctorFilterType } from '@/modules/selectors/items/types';

import type { BotQuestionSequence, BubbleType, MessageID } from './constants';
import type { complaintResponseSchema, recommendationSchema } from './schemas';

type ValueOf<Table> = Table[keyof Table];

export type Step = ValueOf<typeof BotQuestionSequence>;
/** The chatbot's questions about the patient's health concern. */
export type Questionnaire = Infer<typeof complaintResponseSchema>;
/** A specialty that the chatbot recommends. */
export type Recommendation = Infer<typeof recommendationSchema>;

/**
 * A search criterion such as `{ key: 'location', value: 'Manila' }`. If `valid` is false, the chatbot asks the
 * patient about the value.
 */
export type SearchCriterion = { key: string; value: string; valid: boolean };

/** A message of the patient, with everything that the app needs to process it again after an error. */
export type UserInput = {
  text: string;
  step: Step;
  questionIndex: number;
  /** All criteria of the search, if the chatbot has asked the patient about one of them. Otherwise empty. */
  clarifications: SearchCriterion[];
  /** The specialty whose card the patient has pressed. Missing in all other messages. */
  specialty?: string;
};

/** What a button does is stored as data, because the buttons have to work after an app restart. */
export type AdditionalChoiceAction =
  | { kind: 'FOCUS_INPUT' | 'END_CONVERSATION' | 'SELECT_DATE' | 'BROWSE_DOCTORS' }
  | { kind: 'RETRY'; input: UserInput }
  | { kind: 'OTHER_FILTER'; dataType: DoctorFilterType; title: string; searchString: string };

export type AdditionalChoice = { name: string; action: AdditionalChoiceAction };

export type ChatMessage = {
  _id: string;
  text: string;
  createdAt: string;
  user: { _id: ValueOf<typeof MessageID> };
  bubbleType?: ValueOf<typeof BubbleType>;
  extraData?: {
    choices?: string[];
    /** Buttons that don't send their text as an answer, such as "Retry". */
    additionalChoices?: AdditionalChoice[];
    isQuestionnaire?: boolean;
    questionIndex?: number;
    /** For a message that shows doctors: the id of the search that found them. */
    id?: string;
  };
};

/** `gender` is 0 for male, 1 for female. */
export type SessionDetails = { sessionID: string; age: number; gender: number; firstName: string };

export type Session = Partial<SessionDetails> & {
  /** The newest message comes first. */
  messages: ChatMessage[];
  questions: Questionnaire | null;
  questionIndex: number;
  responses: string[];
  summary: string;
  /** Whether the patient is editing the summary of their answers. */
  editSummary: boolean;
  editedSummary: string;
  recoms: Recommendation[];
  currSeqIndex: Step;
  searchFilter?: BookingFilters;
  /** The recommended doctors, by the id of the search. */
  doctorRecommendationsObj: Record<string, DoctorSearchResult[]>;
  /** The filters of each search, by its id. */
  doctorSearchFilters: Record<string, BookingFilters>;
  /** The id of the last search that found any doctors. */
  lastValidFilterID: string;
  complaint?: string;
  intakesummary?: string;
  /** The patient's last message. Removed as soon as the chatbot has responded to it. */
  unanswered?: UserInput;
};
