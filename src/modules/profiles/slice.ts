/*
 * Keeps the profiles and their discount ID cards in the store. The service dispatches the
 * `Profile` actions with data from the back end, and the reducer turns the listed profiles and ID
 * sets into records that can be looked up by id. The actions for whole lists replace what was
 * stored, while the two other actions change one entry and keep the rest.
 */
import { type ActionsOf, createReducer } from '@/core/store/createReducer';

import type { IDPhoto, ListedIDSet, PatientProfile } from './types';

/** A discount ID card. `ids` contains its photos by `itemtype`, such as "idfront". */
export type IDSet = Pick<ListedIDSet, 'name' | 'idtype'> & { ids?: Record<string, IDPhoto> };

type IDSetUpdate = Pick<ListedIDSet, 'name' | 'idtype' | 'profileid'> & { idsetid: string };

export type ProfileState = {
  profiles: string[];
  profileDetails: Record<string, PatientProfile>;
  /** `idSets[profileid][idsetid]` is a discount ID card. */
  idSets: Record<string, Record<string, IDSet>>;
  idSetsIDs: { idsetid: string; profileid: string }[];
};

const initialState: ProfileState = { profiles: [], profileDetails: {}, idSets: {}, idSetsIDs: [] };

export const Profile = {
  // The reducer replaces the stored profiles instead of merging, so the payload must be the
  // complete list. A profile that is missing from it disappears from the state.
  addProfiles: (payload: PatientProfile[]) => ({ type: 'Profile/Add_Profiles', payload }) as const,
  /** @unused */
  updateProfile: (payload: PatientProfile) => ({ type: 'Profile/Update_Profiles', payload }) as const,
  updateIDSets: (payload: ListedIDSet[]) => ({ type: 'Profile/Update_IDSets', payload }) as const,
  updateIDSetDetails: (payload: IDSetUpdate) => ({ type: 'Profile/Update_IDSetDetails', payload }) as const,
};

export const profileReducer = createReducer<ProfileState, ActionsOf<typeof Profile>>(initialState, {
  'Profile/Add_Profiles': (state, { payload }) => ({
    ...state,
    profiles: payload.map(({ profileid }) => profileid),
    profileDetails: Object.fromEntries(payload.map((profile) => [profile.profileid, profile])),
  }),
  'Profile/Update_Profiles': (state, { payload }) => ({
    ...state,
    profileDetails: { ...state.profileDetails, [payload.profileid]: payload },
  }),
  'Profile/Update_IDSets': (state, { payload }) => {
    const idSets: ProfileState['idSets'] = {};
    for (const { _id, profileid, name, idtype, ids } of payload) {
      // If two photos have the same `itemtype`, the later one wins.
      const photosByType = Object.fromEntries(ids.map((photo) => [photo.itemtype, photo]));
      // A profile can have several ID sets. Spreading the earlier ones keeps them, and for the
      // first one the spread of undefined adds nothing.
      idSets[profileid] = { ...idSets[profileid], [_id]: { name, idtype, ids: photosByType } };
    }
    return { ...state, idSets, idSetsIDs: payload.map(({ _id, profileid }) => ({ idsetid: _id, profileid })) };
  },
  'Profile/Update_IDSetDetails': (state, { payload: { idsetid, profileid, name, idtype } }) => {
    const profileIDSets = state.idSets[profileid];
    // If the ID set isn't in the store yet, this creates an entry without `ids`.
    const updatedIDSet = { ...profileIDSets?.[idsetid], name, idtype };
    return {
      ...state,
      idSets: { ...state.idSets, [profileid]: { ...profileIDSets, [idsetid]: updatedIDSet } },
    };
  },
});
