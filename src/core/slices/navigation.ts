import type { QueuedRoute, QueuedRouteSource } from '@/core/navigation/queuedRoute';
import { type Action, type ActionsOf, createReducer } from '@/core/store/createReducer';
import { omit, toObjectEnum } from '@/core/values';

export const VerificationState = toObjectEnum(['DEFAULT', 'LOADING', 'SUCCESS', 'ERROR']);

export type VerificationState = keyof typeof VerificationState;

export type NavigationState = {
  /** Routes that open later, for example after the sign-in. At most one for each source. */
  queue: Partial<Record<QueuedRouteSource, QueuedRoute>>;
  verificationState: VerificationState;
};

export const Navigation = {
  addQueue: (route: QueuedRoute, source: QueuedRouteSource) =>
    ({ type: 'navigation/ADD_TO_QUEUE', queueType: source, payload: route }) as const,
  /** Removes the route of a source from the queue. Without a source, the queue stays unchanged. */
  cleanQueue: (source?: QueuedRouteSource | '') => ({ type: 'navigation/CLEAN_QUEUE', source }) as const,
  /** @unused */
  updateVerificationState: (state: VerificationState) =>
    ({ type: 'navigation/UPDATE_VERIFICATION_STATE', state }) as const,
};

/** Dispatched when the account has removed a patient record. */
type RecordRemovedAction = Action & { type: 'profiles/REMOVE__TOKEN' };

const initialState: NavigationState = { queue: {}, verificationState: VerificationState.DEFAULT };

export const navigationReducer = createReducer<NavigationState, ActionsOf<typeof Navigation> | RecordRemovedAction>(
  initialState,
  {
    'navigation/ADD_TO_QUEUE': (state, { queueType: source, payload: route }) => ({
      ...state,
      queue: { ...state.queue, [source]: route },
    }),
    'navigation/CLEAN_QUEUE': (state, { source }) => {
      const queue = omit(state.queue, source ?? '');
      return queue === state.queue ? state : { ...state, queue };
    },
    'navigation/UPDATE_VERIFICATION_STATE': (state, { state: verificationState }) =>
      verificationState === state.verificationState ? state : { ...state, verificationState },
    'profiles/REMOVE__TOKEN': (state) => ({ ...state, queue: {} }),
  },
);
