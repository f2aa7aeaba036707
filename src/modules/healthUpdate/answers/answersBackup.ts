import { store } from '@/core/store/store';
import { Form } from '@/modules/forms/slice';

import type { AnswersById } from './answerFormats';

/** Unsaved answers, kept on the phone in case the app is closed. */
export type AnswersBackup = {
  localAnswers: AnswersById;
  /**
   * The answers of the last successful request, and of each failed request since then. The back end can have any of
   * these versions, because it can save answers even if the request fails.
   */
  lastKnownRemoteAnswers: AnswersById[];
};

/** Don't rename these fields, because phones have saved backups with these names. */
type SavedBackup = { here: AnswersById; known: AnswersById[] };

const backupScope = 'healthUpdate';
const emptyBackup: AnswersBackup = { localAnswers: {}, lastKnownRemoteAnswers: [] };

export function getAnswersBackup(responseID: string): AnswersBackup {
  const savedBackup: Partial<SavedBackup> | undefined = store.getState().Form.customFormData[backupScope]?.[responseID];
  const { here: localAnswers = {}, known: lastKnownRemoteAnswers = [] } = savedBackup ?? {};
  return { localAnswers, lastKnownRemoteAnswers };
}

export const hasAnswersBackup = (responseID: string) => getAnswersBackup(responseID).lastKnownRemoteAnswers.length > 0;

export function saveAnswersBackup(responseID: string, { localAnswers, lastKnownRemoteAnswers }: AnswersBackup) {
  // `markAsSaved` changes these objects later, so save copies in the store.
  const copiedRemoteAnswers = lastKnownRemoteAnswers.map((remoteAnswers) => ({ ...remoteAnswers }));
  const savedBackup: SavedBackup = { here: localAnswers, known: copiedRemoteAnswers };
  store.dispatch(Form.addCustomFormData({ scope: backupScope, instanceID: responseID, data: savedBackup }));
}

export function deleteAnswersBackup(responseID: string) {
  if (hasAnswersBackup(responseID)) saveAnswersBackup(responseID, emptyBackup);
}
