import { store } from '@/core/store/store';
import { Form } from '@/modules/forms/slice';

import type { AnswersById } from './answerFormats';

/**
 * Answers that the back end may not have yet. They are saved on the phone, because the app can be closed at any time.
 */
export type AnswersBackup = {
  localAnswers: AnswersById;
  /**
   * The snapshots of the answers that the back end may have saved: the last fetched or saved answers, and the answers
   * of each later request that has failed, because it may have arrived anyway.
   */
  possiblySavedSnapshots: AnswersById[];
};

/** The backup in the store. Don't rename these fields, because phones have saved them with these names. */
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
