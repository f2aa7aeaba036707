import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';
import { without } from '@/core/values';

/** When it was first sent, by the phone's clock, and how much there was of it before. */
type Doubt = { since: number; before: number };

/** What was sent without an answer, so that nobody knows whether it was done. */
export type DoubtsState = { unanswered: Record<string, Doubt> };

export const Doubts = {
  open: (what: string, doubt: Doubt) => ({ type: 'doubts/OPEN', what, doubt }) as const,
  close: (what: string) => ({ type: 'doubts/CLOSE', what }) as const,
};

export const doubtsReducer = reducerOf<DoubtsState, ActionsOf<typeof Doubts>>(
  { unanswered: {} },
  {
    'doubts/OPEN': (state, { what, doubt }) => ({ unanswered: { ...state.unanswered, [what]: doubt } }),
    'doubts/CLOSE': (state, { what }) => ({ unanswered: without(state.unanswered, what) }),
  },
);
