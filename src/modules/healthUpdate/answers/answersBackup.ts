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
  sentOrSavedAnswers: AnswersById[];
};

/** Don't rename these fields, because phones have saved backups with these names. */
type SavedBackup = { here: AnswersById; known: AnswersById[] };

const backupScope = 'healthUpdate';
const emptyBackup: AnswersBackup = { localAnswers: {}, sentOrSavedAnswers: [] };

export function getAnswersBackup(responseID: string): AnswersBackup {
  const savedBackup: Partial<SavedBackup> | undefined = store.getState().Form.customFormData[backupScope]?.[responseID];
  const { here: localAnswers = {}, known: sentOrSavedAnswers = [] } = savedBackup ?? {};
  return { localAnswers, sentOrSavedAnswers };
}

export const hasAnswersBackup = (responseID: string) => getAnswersBackup(responseID).sentOrSavedAnswers.length > 0;

export function saveAnswersBackup(responseID: string, { localAnswers, sentOrSavedAnswers }: AnswersBackup) {
  const savedBackup: SavedBackup = { here: localAnswers, known: sentOrSavedAnswers };
  store.dispatch(Form.addCustomFormData({ scope: backupScope, instanceID: responseID, data: savedBackup }));
}

export function deleteAnswersBackup(responseID: string) {
  if (hasAnswersBackup(responseID)) saveAnswersBackup(responseID, emptyBackup);
}
