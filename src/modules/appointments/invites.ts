import { inStep } from '@/core/reading/inStep';
import { typedReply } from '@/core/requests/reported';
import { _delete, _get, _post, type Reply } from '@/core/requests/requests';
import { store } from '@/core/store/store';

import { LOGCRASH_TAGS } from './constants';
import { ENDPOINTS } from './endpoints';
import { Invites } from './invitesSlice';
import { ignoreReply, inviteReply, invitesReply } from './replies';
import type { Invite } from './types';

const step = inStep();

/** Fetches the doctors' invitations to the account. */
export async function getAllInvites(): Promise<Invite[]> {
  const { invites } = await step.read(() =>
    typedReply(LOGCRASH_TAGS.INVITES, _get(ENDPOINTS.invitesAll), invitesReply),
  );
  store.dispatch(Invites.addAllInviteData(invites));
  return invites;
}

/** Fetches one of them. */
export const getSpecificInvite = async (token: string) => keep(ENDPOINTS.invitesSpecific(token));

/** Fetches one that somebody else may have got: whoever has its link sees what it offers. */
export const getSpecificInvitePublic = async (doctorTag: string | undefined, token: string) =>
  keep(ENDPOINTS.invitesSpecificPublic(doctorTag ?? '', token));

async function keep(address: string): Promise<Invite> {
  const invite = await step.read(() => typedReply(LOGCRASH_TAGS.INVITES, _get(address), inviteReply));
  store.dispatch(Invites.addSpecificInviteData(invite));
  return invite;
}

/** Puts an invitation aside. */
export const postIgnoreSpecificInvite = async (token: string) =>
  setIgnored(token, true, _post(ENDPOINTS.ignoreInvite(token)));

export const reconsiderIgnoredInvite = async (token: string) =>
  setIgnored(token, false, _delete(ENDPOINTS.ignoreInvite(token)));

async function setIgnored(token: string, ignore: boolean, request: Promise<Reply>): Promise<void> {
  await typedReply(LOGCRASH_TAGS.INVITE_IGNORE, request, ignoreReply).finally(step.noteChange);
  const invite = store.getState().Invites.inviteData[token];
  if (invite) store.dispatch(Invites.addSpecificInviteData({ ...invite, ignore }));
}
