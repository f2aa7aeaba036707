import { type ActionsOf, createReducer } from '@/core/store/createReducer';

/** A feature is new to the patient for as long as its marker has no value. */
export type NewMarkerState = { feature: Record<string, unknown> };

export const NewMarker = {
  updateNewFeature: (key: string, value: unknown) => ({ type: 'newMarker/UPDATE_NEW_FEATURE', key, value }) as const,
};

export const newMarkerReducer = createReducer<NewMarkerState, ActionsOf<typeof NewMarker>>(
  { feature: {} },
  {
    'newMarker/UPDATE_NEW_FEATURE': (state, { key, value }) =>
      key ? { ...state, feature: { ...state.feature, [key]: value } } : state,
  },
);
