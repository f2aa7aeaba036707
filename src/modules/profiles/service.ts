import { retryOnOutage } from '@/core/reading/retry';
import { checkOutcomeOnFailure } from '@/core/requests/checkOutcomeOnFailure';
import { parseResponse, withCrashReport } from '@/core/requests/parseResponse';
import { _delete, _get, _post, _put } from '@/core/requests/requests';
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
import type { IDPhoto, PatientProfile, ProfileDetails } from './types';

export type IDSetDetails = { name: string; idtype: 'sc' | 'pwd' };

/*
 * A profile is a person for whom the account is used, such as the patient or a family member. An ID set contains the
 * photos of that person's discount ID: the ID of a senior citizen ("sc") or of a person with a disability ("pwd").
 */
type IDSetReference = { profileid: string; idsetid: string };

export async function getProfiles(): Promise<PatientProfile[]> {
  const { profiles } = await parseResponse(
    'ProfilesService_getProfiles',
    _get(ENDPOINTS.profiles),
    profilesResponseSchema,
  );
  store.dispatch(Profile.addProfiles(profiles));
  return profiles;
}

/** Creates a profile, and updates the stored profiles in the background. */
export async function createProfile(details: ProfileDetails) {
  const response = await parseResponse(
    'ProfilesService_createProfile',
    _post(ENDPOINTS.create, undefined, details),
    createdResponseSchema,
  );
  retryOnOutage(getProfiles).catch(() => {});
  return response;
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

/** Links a patient record (a patient's data at one doctor) to a profile. @unused */
export const addToken = (profileid: string, recordToken: string) =>
  parseResponse('ProfilesService_addToken', _post(ENDPOINTS.token(profileid, recordToken)), successResponseSchema);

/** Removes the link between a patient record and a profile. @unused */
export const deleteToken = (profileid: string, recordToken: string) =>
  parseResponse('ProfilesService_deleteToken', _delete(ENDPOINTS.token(profileid, recordToken)), successResponseSchema);

/**
 * Fetches the ID sets (each contains the photos of one discount ID card) of all profiles into the store. Call this
 * function after each change of an ID set.
 */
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

/**
 * Adds an empty ID set for the photos of a discount ID card. The response contains the `_id` of the ID set. If there is
 * no response, checks whether the back end has added the ID set anyway.
 */
export function addIDSet(profileid: string, details: IDSetDetails) {
  const sendIDSet = () => {
    const request = _post(ENDPOINTS.idsetProfile(profileid), undefined, details, { timeoutSeconds: 60 });
    return request.then(parseAs(addedSetResponseSchema));
  };
  const findAddedIDSet = async () => {
    const idSets = await getAllIDSets();
    const idSetsWithoutPhotos = idSets.filter(({ ids: photos }) => !photos.length);
    const addedIDSet = idSetsWithoutPhotos.find((idSet) => isMatch(idSet, { profileid, ...details }));
    // Return the same fields as a successful response.
    return addedIDSet && { result: 1, _id: addedIDSet._id };
  };
  return withCrashReport('ProfilesService_addIDSet', checkOutcomeOnFailure(sendIDSet, findAddedIDSet));
}

export async function updateIDSetDetails(profileid: string, idsetid: string, details: IDSetDetails) {
  const request = _put(ENDPOINTS.idset(profileid, idsetid), undefined, details);
  const response = await parseResponse('ProfilesService_updateIDSetDetails', request, successResponseSchema);
  store.dispatch(Profile.updateIDSetDetails({ ...details, idsetid, profileid }));
  return response;
}

/**
 * Deletes an ID set (the photos of a discount ID card). If the request fails, checks whether the back end has deleted
 * the ID set anyway.
 */
export function deleteIDSet(profileid: string, idsetid: string) {
  const sendDeletion = () => _delete(ENDPOINTS.idset(profileid, idsetid)).then(parseAs(successResponseSchema));
  const checkDeletion = async () => {
    const idSets = await getAllIDSets();
    const isDeleted = !idSets.some(({ _id }) => _id === idsetid);
    const successResponse = { result: 1 };
    return isDeleted ? successResponse : undefined;
  };
  return withCrashReport(
    'ProfilesService_deleteIDSet',
    checkOutcomeOnFailure(sendDeletion, checkDeletion, { checkAfter: 'any failure' }),
  );
}

/** Adds an uploaded photo of a discount ID card. */
export const addID = ({ profileid, idsetid, itemtype: photoType, docid }: IDSetReference & IDPhoto) =>
  parseResponse(
    'ProfilesService_addID',
    _put(ENDPOINTS.idAdd(profileid, idsetid, photoType, docid)),
    successResponseSchema,
  );

/** Replaces a photo of a discount ID card with another uploaded photo. */
export const replaceID = ({
  profileid,
  idsetid,
  itemtype: photoType,
  docid,
  newdocid,
}: IDSetReference & IDPhoto & { newdocid: string }) =>
  parseResponse(
    'ProfilesService_replaceID',
    _put(ENDPOINTS.idReplace(profileid, idsetid, photoType, docid, newdocid)),
    successResponseSchema,
  );

/** Deletes a photo of a discount ID card. */
export const deleteID = ({ profileid, idsetid, docid }: IDSetReference & { docid: string }) =>
  parseResponse(
    'ProfilesService_deleteID',
    _delete(ENDPOINTS.idDelete(profileid, idsetid, docid)),
    successResponseSchema,
  );
