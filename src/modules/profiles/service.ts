import { retryOnOutage } from '@/core/reading/retry';
import { parseResponse, withCrashReport } from '@/core/requests/parseResponse';
import { _delete, _get, _post, _put } from '@/core/requests/requests';
import { verifyOnFailure } from '@/core/requests/verifyOnFailure';
import { parseAs } from '@/core/schemas/parseAs';
import { successResponseSchema } from '@/core/schemas/results';
import { store } from '@/core/store/store';
import { isMatch } from '@/core/values';

import { ENDPOINTS } from './endpoints';
import {
  addedSetResponseSchema,
  createdResponseSchema,
  idSetResponseSchema,
  idSetsResponseSchema,
  profileResponseSchema,
  profilesResponseSchema,
} from './schemas';
import { Profile } from './slice';
import type { IdDocument, PatientProfile, ProfileDetails } from './types';

export type NameAndType = { name: string; idtype: 'sc' | 'pwd' };
type InSet = { profileid: string; idsetid: string };

/** Fetches the people whom the account acts for into the store. */
export async function getProfiles(): Promise<PatientProfile[]> {
  const { profiles } = await parseResponse(
    'ProfilesService_getProfiles',
    _get(ENDPOINTS.profiles),
    profilesResponseSchema,
  );
  store.dispatch(Profile.addProfiles(profiles));
  return profiles;
}

/** Adds one; the list in the store follows by itself. */
export async function createProfile(details: ProfileDetails) {
  const reply = await parseResponse(
    'ProfilesService_createProfile',
    _post(ENDPOINTS.create, undefined, details),
    createdResponseSchema,
  );
  retryOnOutage(getProfiles).catch(() => {});
  return reply;
}

/** @unused */
export const getSpecificProfile = (profileid: string) =>
  parseResponse('ProfilesService_getSpecificProfile', _get(ENDPOINTS.profile(profileid)), profileResponseSchema).then(
    ({ profile }) => profile,
  );

/** @unused */
export const updateProfile = (profileid: string, details: Partial<ProfileDetails>) =>
  parseResponse(
    'ProfilesService_updateProfile',
    _put(ENDPOINTS.profile(profileid), undefined, details),
    successResponseSchema,
  );

/** @unused */
export const deleteProfile = (profileid: string) =>
  parseResponse('ProfilesService_deleteProfile', _delete(ENDPOINTS.profile(profileid)), successResponseSchema);

/** Links a clinic's patient record to a profile. @unused */
export const addToken = (profileid: string, token: string) =>
  parseResponse('ProfilesService_addToken', _post(ENDPOINTS.token(profileid, token)), successResponseSchema);

/** @unused */
export const deleteToken = (profileid: string, token: string) =>
  parseResponse('ProfilesService_deleteToken', _delete(ENDPOINTS.token(profileid, token)), successResponseSchema);

/** Fetches the discount IDs of all profiles into the store. Whoever adds, changes or deletes one calls this after it. */
export async function getAllIDSets() {
  const { idsets } = await parseResponse(
    'ProfilesService_getAllIDSets',
    _get(ENDPOINTS.idsetAll),
    idSetsResponseSchema,
  );
  store.dispatch(Profile.updateIDSets(idsets));
  return idsets;
}

/** @unused */
export const getProfileIDSets = (profileid: string) =>
  parseResponse('ProfilesService_getProfileIDSets', _get(ENDPOINTS.idsetProfile(profileid)), idSetsResponseSchema).then(
    ({ idsets }) => idsets,
  );

/** @unused */
export const getIDSet = (profileid: string, idsetid: string) =>
  parseResponse('ProfilesService_getIDSet', _get(ENDPOINTS.idset(profileid, idsetid)), idSetResponseSchema);

/** Adds a discount ID without its pictures, and gives its `_id`. */
export const addIDSet = (profileid: string, details: NameAndType) =>
  withCrashReport(
    'ProfilesService_addIDSet',
    verifyOnFailure(
      () =>
        _post(ENDPOINTS.idsetProfile(profileid), undefined, details, { timeoutSeconds: 60 }).then(
          parseAs(addedSetResponseSchema),
        ),
      async () => {
        const wanted = { profileid, ...details, ids: [] };
        const found = (await getAllIDSets()).find((one) => isMatch(one, wanted));
        return found && { result: 1, _id: found._id };
      },
    ),
  );

export async function updateIDSetDetails(profileid: string, idsetid: string, details: NameAndType) {
  const request = _put(ENDPOINTS.idset(profileid, idsetid), undefined, details);
  const reply = await parseResponse('ProfilesService_updateIDSetDetails', request, successResponseSchema);
  store.dispatch(Profile.updateIDSetDetails({ ...details, idsetid, profileid }));
  return reply;
}

export const deleteIDSet = (profileid: string, idsetid: string) =>
  withCrashReport(
    'ProfilesService_deleteIDSet',
    verifyOnFailure(
      () => _delete(ENDPOINTS.idset(profileid, idsetid)).then(parseAs(successResponseSchema)),
      async () => ((await getAllIDSets()).some(({ _id }) => _id === idsetid) ? undefined : { result: 1 }),
      'any failure',
    ),
  );

/** Puts an uploaded picture into a set. */
export const addID = ({ profileid, idsetid, itemtype, docid }: InSet & IdDocument) =>
  parseResponse(
    'ProfilesService_addID',
    _put(ENDPOINTS.idAdd(profileid, idsetid, itemtype, docid)),
    successResponseSchema,
  );

export const replaceID = ({
  profileid,
  idsetid,
  itemtype,
  docid,
  newdocid,
}: InSet & IdDocument & { newdocid: string }) =>
  parseResponse(
    'ProfilesService_replaceID',
    _put(ENDPOINTS.idReplace(profileid, idsetid, itemtype, docid, newdocid)),
    successResponseSchema,
  );

export const deleteID = ({ profileid, idsetid, docid }: InSet & { docid: string }) =>
  parseResponse(
    'ProfilesService_deleteID',
    _delete(ENDPOINTS.idDelete(profileid, idsetid, docid)),
    successResponseSchema,
  );
