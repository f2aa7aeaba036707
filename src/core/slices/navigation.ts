import type { QueuedRoute, QueuedRouteSource } from '@/core/navigation/queuedRoute';
import { type Action, type ActionsOf, createReducer } from '@/core/store/createReducer';
import { omit, toObjectEnum } from '@/core/values';

export const VerificationState = toObjectEnum(['DEFAULT', 'LOADING', 'SUCCESS', 'ERROR']);

export type VerificationState = keyof typeof VerificationState;

export type NavigationState = {
  /**
   * Routes that open later, for example after the sign-in. The keys say where the routes come from, such as
   * "PUSHNOTIF".
   */
  queue: Partial<Record<QueuedRouteSource, QueuedRoute>>;
  verificationState: VerificationState;
};

export const Navigation = {
  addQueue: (route: QueuedRoute, queueKey: QueuedRouteSource) =>
    ({ type: 'navigation/ADD_TO_QUEUE', queueType: queueKey, payload: route }) as const,
  /** Removes the route with this key from the queue. Without a key, the queue stays unchanged. */
  cleanQueue: (queueKey?: QueuedRouteSource | '') => ({ type: 'navigation/CLEAN_QUEUE', source: queueKey }) as const,
  /** @unused */
  updateVerificationState: (state: VerificationState) =>
    ({ type: 'navigation/UPDATE_VERIFICATION_STATE', state }) as const,
};

/** Dispatched when a patient record was removed from the account. */
type RecordRemovedAction = Action & { type: 'profiles/REMOVE__TOKEN' };

const initialState: NavigationState = { queue: {}, verificationState: VerificationState.DEFAULT };

export const navigationReducer = createReducer<NavigationState, ActionsOf<typeof Navigation> | RecordRemovedAction>(
  initialState,
  {
    'navigation/ADD_TO_QUEUE': (state, { queueType: queueKey, payload: route }) => ({
      ...state,
      queue: { ...state.queue, [queueKey]: route },
    }),
    'navigation/CLEAN_QUEUE': (state, { source: queueKey = '' }) => {
      const isQueued = Object.hasOwn(state.queue, queueKey);
      return isQueued ? { ...state, queue: omit(state.queue, queueKey) } : state;
    },
    'navigation/UPDATE_VERIFICATION_STATE': (state, { state: verificationState }) =>
      verificationState === state.verificationState ? state : { ...state, verificationState },
    'profiles/REMOVE__TOKEN': (state) => ({ ...state, queue: {} }),
  },
);
