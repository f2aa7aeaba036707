import { type ActionsOf, createReducer } from '@/core/store/createReducer';

export type NewMarkerState = {
  /** A feature is marked as new until it has a value here. */
  feature: Record<string, unknown>;
};

export const NewMarker = {
  updateNewFeature: (key: string, value: unknown) => ({ type: 'newMarker/UPDATE_NEW_FEATURE', key, value }) as const,
};

const initialState: NewMarkerState = { feature: {} };

export const newMarkerReducer = createReducer<NewMarkerState, ActionsOf<typeof NewMarker>>(initialState, {
  'newMarker/UPDATE_NEW_FEATURE': (state, { key, value }) =>
    key ? { ...state, feature: { ...state.feature, [key]: value } } : state,
});
