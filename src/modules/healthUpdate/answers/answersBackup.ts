import { store } from '@/core/store/store';
import { Form } from '@/modules/forms/slice';

import type { AnswersById } from './answerFormats';

/** Answers that the back end may not have yet, saved on the phone in case the app is closed. */
export type AnswersBackup = {
  localAnswers: AnswersById;
  /**
   * The last saved answers, and the answers of later requests that have failed. A failed request can still have reached
   * the back end.
   */
  possiblySavedSnapshots: AnswersById[];
};

/** Don't rename these fields, because phones have saved backups with these names. */
type SavedBackup = { here: AnswersById; known: AnswersById[] };

const backupScope = 'healthUpdate';
const emptyBackup: AnswersBackup = { localAnswers: {}, possiblySavedSnapshots: [] };

export function getAnswersBackup(responseID: string): AnswersBackup {
  const savedBackup: Partial<SavedBackup> | undefined = store.getState().Form.customFormData[backupScope]?.[responseID];
  const { here: localAnswers = {}, known: possiblySavedSnapshots = [] } = savedBackup ?? {};
  return { localAnswers, possiblySavedSnapshots };
}

export const hasAnswersBackup = (responseID: string) => getAnswersBackup(responseID).possiblySavedSnapshots.length > 0;

export function saveAnswersBackup(responseID: string, { localAnswers, possiblySavedSnapshots }: AnswersBackup) {
  const savedBackup: SavedBackup = { here: localAnswers, known: possiblySavedSnapshots };
  store.dispatch(Form.addCustomFormData({ scope: backupScope, instanceID: responseID, data: savedBackup }));
}

export function deleteAnswersBackup(responseID: string) {
  if (hasAnswersBackup(responseID)) saveAnswersBackup(responseID, emptyBackup);
}
