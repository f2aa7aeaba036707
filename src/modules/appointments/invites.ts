import { createReadGuard } from '@/core/reading/createReadGuard';
import { parseResponse } from '@/core/requests/parseResponse';
import { _delete, _get, _post, type ApiResponse } from '@/core/requests/requests';
import { store } from '@/core/store/store';

import { LOGCRASH_TAGS } from './constants';
import { ENDPOINTS } from './endpoints';
import { Invites } from './invitesSlice';
import { ignoreInviteSchema, inviteResponseSchema, invitesResponseSchema } from './schemas';
import type { Invite } from './types';

/** Drops responses that were requested before the patient changed an invitation. */
const inviteReads = createReadGuard();

/** Fetches and stores the doctors' invitations to the account. */
export async function getAllInvites(): Promise<Invite[]> {
  const sendRequest = () => parseResponse(LOGCRASH_TAGS.INVITES, _get(ENDPOINTS.invitesAll), invitesResponseSchema);
  const { invites } = await inviteReads.read(sendRequest);
  store.dispatch(Invites.addAllInviteData(invites));
  return invites;
}

export const getSpecificInvite = async (token: string) => fetchInvite(ENDPOINTS.invitesSpecific(token));

/** Fetches an invitation that may belong to another account. Anyone with the link can see it. */
export const getSpecificInvitePublic = async (doctorTag: string | undefined, token: string) =>
  fetchInvite(ENDPOINTS.invitesSpecificPublic(doctorTag ?? '', token));

async function fetchInvite(url: string): Promise<Invite> {
  const sendRequest = () => parseResponse(LOGCRASH_TAGS.INVITES, _get(url), inviteResponseSchema);
  const invite = await inviteReads.read(sendRequest);
  store.dispatch(Invites.addSpecificInviteData(invite));
  return invite;
}

export const postIgnoreSpecificInvite = async (token: string) =>
  saveIgnored(token, true, _post(ENDPOINTS.ignoreInvite(token)));

export const reconsiderIgnoredInvite = async (token: string) =>
  saveIgnored(token, false, _delete(ENDPOINTS.ignoreInvite(token)));

async function saveIgnored(token: string, ignore: boolean, request: Promise<ApiResponse>): Promise<void> {
  await parseResponse(LOGCRASH_TAGS.INVITE_IGNORE, request, ignoreInviteSchema).finally(inviteReads.invalidate);
  const invite = store.getState().Invites.inviteData[token];
  if (invite) store.dispatch(Invites.addSpecificInviteData({ ...invite, ignore }));
}
