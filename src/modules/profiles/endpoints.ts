import { path } from '@/core/requests/path';

const getIDSetPath = (profileId: string, idSetId: string) => path`/profile/${profileId}/idset/${idSetId}`;

export const ENDPOINTS = {
  profiles: '/profile/',
  create: '/profile/create',
  profile: (profileId: string) => path`/profile/${profileId}`,
  token: (profileId: string, recordToken: string) => path`/profile/${profileId}/tokens/${recordToken}`,
  idsetAll: '/profile/idset',
  idsetProfile: (profileId: string) => path`/profile/${profileId}/idset`,
  idset: getIDSetPath,
  idAdd: (profileId: string, idSetId: string, photoType: string, documentId: string) =>
    getIDSetPath(profileId, idSetId) + path`/${photoType}/${documentId}`,
  idReplace: (
    profileId: string,
    idSetId: string,
    photoType: string,
    previousDocumentId: string,
    newDocumentId: string,
  ) => getIDSetPath(profileId, idSetId) + path`/${photoType}/${previousDocumentId}/replace/${newDocumentId}`,
  idDelete: (profileId: string, idSetId: string, documentId: string) =>
    getIDSetPath(profileId, idSetId) + path`/${documentId}`,
};
