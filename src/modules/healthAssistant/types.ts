import type { Infer } from '@/core/schemas/schema';
import type { BookingFilters, PreparedHit } from '@/modules/directory/types';
import type { DoctorFilterType } from '@/modules/selectors/items/types';

import type { BotQuestionSequence, BubbleType, MessageID } from './constants';
import type { complaintResponseSchema, recommendation } from './schemas';

type ValueOf<Table> = Table[keyof Table];

export type Step = ValueOf<typeof BotQuestionSequence>;
export type ComplaintResponse = Infer<typeof complaintResponseSchema>;
export type Recommendation = Infer<typeof recommendation>;

/** One criterion that the assistant wants doctors searched by. */
export type SearchArgument = { key: string; value: string; valid: boolean };

/** What the patient said, with all that it takes to handle it once more. */
export type Input = {
  text: string;
  step: Step;
  questionIndex: number;
  /** The first that isn't valid is the one being asked about. */
  clarifications: SearchArgument[];
  /** Of the card that was pressed. */
  specialty?: string;
};

/** Data, not a function: it has to work after a restart. */
export type AdditionalChoiceAction =
  | { kind: 'FOCUS_INPUT' | 'END_CONVERSATION' | 'SELECT_DATE' | 'BROWSE_DOCTORS' }
  | { kind: 'RETRY'; input: Input }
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
    additionalChoices?: AdditionalChoice[];
    isQuestionnaire?: boolean;
    questionIndex?: number;
    /** Of the search whose doctors it shows. */
    id?: string;
  };
};

/** `gender` is 0 for male, 1 for female. */
export type SessionDetails = { sessionID: string; age: number; gender: number; firstName: string };

export type Session = Partial<SessionDetails> & {
  /** The newest first. */
  messages: ChatMessage[];
  questions: ComplaintResponse | null;
  questionIndex: number;
  responses: string[];
  summary: string;
  editSummary: boolean;
  editedSummary: string;
  recoms: Recommendation[];
  currSeqIndex: Step;
  searchFilter?: BookingFilters;
  doctorRecommendationsObj: Record<string, PreparedHit[]>;
  doctorSearchFilters: Record<string, BookingFilters>;
  lastValidFilterID: string;
  complaint?: string;
  intakesummary?: string;
  /** Set until the assistant has answered. Still there after a restart, it is offered again. */
  unanswered?: Input;
};
