import { inTurns } from '@/core/inTurns';
import { readAs } from '@/core/requests/readAs';
import { reported } from '@/core/requests/reported';
import { _get } from '@/core/requests/requests';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import type { TokenObject } from '@/core/tokenObject';
import { hasSpecificToken } from '@/modules/queueTokens/validTokens';

import { ENDPOINTS } from './endpoints';
import { educMaterialsReply, labResultsReply, type ReceivedFile, receivedFilesReply } from './replies';

const { addList } = ActionCreators.Files;

/**
 * Fetches what doctors sent to each of the patient records, and stores all of it in one step. A record whose files don't
 * come keeps the ones it had. Never rejects.
 */
export async function getAllReceivedFilesBatched(records: TokenObject[]): Promise<void> {
  const found: Record<string, { all: ReceivedFile[] }> = {};
  await inTurns(records, async (record) => {
    const request = _get(ENDPOINTS.receivedFiles, record).then(readAs(receivedFilesReply));
    found[record.token] = { all: await reported('CLOUD_FILES_FETCH', request) };
  });
  // Meanwhile a record may have left the account, or the account the phone.
  const data = Object.fromEntries(Object.entries(found).filter(([token]) => hasSpecificToken(token)));
  if (Object.keys(data).length) store.dispatch(addList({ type: 'session', data }));
}

/** Fetches the account's results from partner laboratories into the store. */
export async function getLabResults(): Promise<void> {
  const request = _get(ENDPOINTS.labResults).then(readAs(labResultsReply));
  const all = await reported('CLOUD_FILES_FETCH', request);
  store.dispatch(addList({ type: 'labresults', data: { account: { all } } }));
}

/** Fetches the educational materials that were shared with the account into the store. */
export async function getEducMaterials(): Promise<void> {
  const request = _get(ENDPOINTS.educMaterials).then(readAs(educMaterialsReply));
  const { pxmaterials } = await reported('CLOUD_FILES_FETCH', request);
  const all = pxmaterials.map((material) => ({ ...material, uploadid: material.msgid }));
  store.dispatch(addList({ type: 'educ', data: { account: { all } } }));
}
