import { store } from '@/core/store/store';
import { Form } from '@/modules/forms/slice';

import type { AnswersById } from './answerFormats';

/** Answers that the back end may not have yet, saved on the phone in case the app is closed. */
export type AnswersBackup = {
  localAnswers: AnswersById;
  /**
   * Each of these versions of the answers may be the one that the back end has saved last: the answers of the last
   * successful request, and those of later failed requests, which can still have reached the back end.
   */
  possibleSavedVersions: AnswersById[];
};

/** Don't rename these fields, because phones have saved backups with these names. */
type SavedBackup = { here: AnswersById; known: AnswersById[] };

const backupScope = 'healthUpdate';
const emptyBackup: AnswersBackup = { localAnswers: {}, possibleSavedVersions: [] };

export function getAnswersBackup(responseID: string): AnswersBackup {
  const savedBackup: Partial<SavedBackup> | undefined = store.getState().Form.customFormData[backupScope]?.[responseID];
  const { here: localAnswers = {}, known: possibleSavedVersions = [] } = savedBackup ?? {};
  return { localAnswers, possibleSavedVersions };
}

export const hasAnswersBackup = (responseID: string) => getAnswersBackup(responseID).possibleSavedVersions.length > 0;

export function saveAnswersBackup(responseID: string, { localAnswers, possibleSavedVersions }: AnswersBackup) {
  const savedBackup: SavedBackup = { here: localAnswers, known: possibleSavedVersions };
  store.dispatch(Form.addCustomFormData({ scope: backupScope, instanceID: responseID, data: savedBackup }));
}

export function deleteAnswersBackup(responseID: string) {
  if (hasAnswersBackup(responseID)) saveAnswersBackup(responseID, emptyBackup);
}
