import { type ActionsOf, reducerOf } from '@/core/store/reducerOf';

/** A person kept under the account. */
export type PatientProfile = { profileid: string; [field: string]: unknown };

/** A photographed side of an ID. */
export type IdItem = { itemtype: 'idfront' | 'idback' | 'bookletfirst' | 'bookletlast'; [field: string]: unknown };

/** A discount ID of a profile: a senior citizen's, or a disability ID with its booklet. */
export type IdSet = { name: string; idtype: 'sc' | 'pwd'; ids?: Record<string, IdItem> };

type ListedIdSet = Omit<IdSet, 'ids'> & { _id: string; profileid: string; ids?: IdItem[] };
type IdSetDetails = Omit<IdSet, 'ids'> & { idsetid: string; profileid: string };

export type ProfileState = {
  profiles: string[];
  profileDetails: Record<string, PatientProfile>;
  /** By profile, then by ID set. */
  idSets: Record<string, Record<string, IdSet>>;
  idSetsIDs: { idsetid: string; profileid: string }[];
};

const initialState: ProfileState = { profiles: [], profileDetails: {}, idSets: {}, idSetsIDs: [] };

export const Profile = {
  addProfiles: (payload: PatientProfile[]) => ({ type: 'Profile/Add_Profiles', payload }) as const,
  updateProfile: (payload: PatientProfile) => ({ type: 'Profile/Update_Profiles', payload }) as const,
  updateIDSets: (payload: ListedIdSet[]) => ({ type: 'Profile/Update_IDSets', payload }) as const,
  updateIDSetDetails: (payload: IdSetDetails) => ({ type: 'Profile/Update_IDSetDetails', payload }) as const,
};

export const profileReducer = reducerOf<ProfileState, ActionsOf<typeof Profile>>(initialState, {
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
    for (const { _id, profileid, name, idtype, ids = [] } of payload) {
      const byItem = Object.fromEntries(ids.map((item) => [item.itemtype, item]));
      idSets[profileid] = { ...idSets[profileid], [_id]: { name, idtype, ids: byItem } };
    }
    return { ...state, idSets, idSetsIDs: payload.map(({ _id, profileid }) => ({ idsetid: _id, profileid })) };
  },
  'Profile/Update_IDSetDetails': (state, { payload: { idsetid, profileid, name, idtype } }) => {
    const ofProfile = state.idSets[profileid];
    const changed = { ...ofProfile, [idsetid]: { ...ofProfile?.[idsetid], name, idtype } };
    return { ...state, idSets: { ...state.idSets, [profileid]: changed } };
  },
});
