import { path } from '@/core/requests/path';

const idSet = (profile: string, set: string) => path`/profile/${profile}/idset/${set}`;

export const ENDPOINTS = {
  profiles: '/profile/',
  create: '/profile/create',
  profile: (profile: string) => path`/profile/${profile}`,
  token: (profile: string, token: string) => path`/profile/${profile}/tokens/${token}`,
  idsetAll: '/profile/idset',
  idsetProfile: (profile: string) => path`/profile/${profile}/idset`,
  idset: idSet,
  idAdd: (profile: string, set: string, kind: string, document: string) =>
    idSet(profile, set) + path`/${kind}/${document}`,
  idReplace: (profile: string, set: string, kind: string, document: string, next: string) =>
    idSet(profile, set) + path`/${kind}/${document}/replace/${next}`,
  idDelete: (profile: string, set: string, document: string) => idSet(profile, set) + path`/${document}`,
};
