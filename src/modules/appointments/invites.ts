import { createFreshFetcher } from '@/core/reading/createFreshFetcher';
import { parseResponse } from '@/core/requests/parseResponse';
import { _delete, _get, _post, type ApiResponse } from '@/core/requests/requests';
import { store } from '@/core/store/store';

import { LOGCRASH_TAGS } from './constants';
import { ENDPOINTS } from './endpoints';
import { Invites } from './invitesSlice';
import { ignoreInviteResponseSchema, inviteResponseSchema, invitesResponseSchema } from './schemas';
import type { Invite } from './types';

const inviteFetcher = createFreshFetcher();

/** Fetches and stores the account's invitations, with which doctors ask patients to book an appointment. */
export async function getAllInvites(): Promise<Invite[]> {
  const fetchInvites = () => parseResponse(LOGCRASH_TAGS.INVITES, _get(ENDPOINTS.invitesAll), invitesResponseSchema);
  const { invites } = await inviteFetcher.fetchFresh(fetchInvites);
  store.dispatch(Invites.addAllInviteData(invites));
  return invites;
}

export const getSpecificInvite = async (token: string) => fetchAndStoreInvite(ENDPOINTS.invitesSpecific(token));

/** Fetches an invitation that may belong to another account. Everybody who has its link can see it. */
export const getSpecificInvitePublic = async (doctorTag: string | undefined, token: string) =>
  fetchAndStoreInvite(ENDPOINTS.invitesSpecificPublic(doctorTag ?? '', token));

async function fetchAndStoreInvite(url: string): Promise<Invite> {
  const fetchInvite = () => parseResponse(LOGCRASH_TAGS.INVITES, _get(url), inviteResponseSchema);
  // `fetchFresh` fetches again if the patient changes an invitation in the meantime.
  const invite = await inviteFetcher.fetchFresh(fetchInvite);
  store.dispatch(Invites.addSpecificInviteData(invite));
  return invite;
}

export const postIgnoreSpecificInvite = async (token: string) =>
  updateIgnoredState({ token, isIgnored: true, sendRequest: () => _post(ENDPOINTS.ignoreInvite(token)) });

export const reconsiderIgnoredInvite = async (token: string) =>
  updateIgnoredState({ token, isIgnored: false, sendRequest: () => _delete(ENDPOINTS.ignoreInvite(token)) });

type IgnoredUpdate = { token: string; isIgnored: boolean; sendRequest: () => Promise<ApiResponse> };

async function updateIgnoredState({ token, isIgnored, sendRequest }: IgnoredUpdate): Promise<void> {
  const request = parseResponse(LOGCRASH_TAGS.INVITE_IGNORE, sendRequest(), ignoreInviteResponseSchema);
  try {
    await request;
  } finally {
    // A pending fetch can return the old state. Repeat it even after a failure, because the change may have been saved.
    inviteFetcher.repeatPendingFetches();
  }
  const invite = store.getState().Invites.inviteData[token];
  if (invite) store.dispatch(Invites.addSpecificInviteData({ ...invite, ignore: isIgnored }));
}
