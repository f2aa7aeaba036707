import { store } from '@/core/store/store';
import { Form } from '@/modules/forms/slice';

import type { AnswersById } from './answerFormats';

/**
 * Answers that the back end may not have yet. They are saved on the phone, because the app can be closed at any time.
 */
export type AnswersBackup = {
  localAnswers: AnswersById;
  /**
   * The answers that were last fetched or saved. Each failed save adds a candidate, because the back end may have saved
   * the answers anyway.
   */
  savedVersionCandidates: AnswersById[];
};

/** The backup in the store. Don't rename these fields, because phones have saved them with these names. */
type SavedBackup = { here: AnswersById; known: AnswersById[] };

const backupScope = 'healthUpdate';
const emptyBackup: AnswersBackup = { localAnswers: {}, savedVersionCandidates: [] };

export function getAnswersBackup(responseID: string): AnswersBackup {
  const savedBackup: Partial<SavedBackup> | undefined = store.getState().Form.customFormData[backupScope]?.[responseID];
  const { here: localAnswers = {}, known: savedVersionCandidates = [] } = savedBackup ?? {};
  return { localAnswers, savedVersionCandidates };
}

export const hasAnswersBackup = (responseID: string) => getAnswersBackup(responseID).savedVersionCandidates.length > 0;

export function saveAnswersBackup(responseID: string, { localAnswers, savedVersionCandidates }: AnswersBackup) {
  const savedBackup: SavedBackup = { here: localAnswers, known: savedVersionCandidates };
  store.dispatch(Form.addCustomFormData({ scope: backupScope, instanceID: responseID, data: savedBackup }));
}

export function deleteAnswersBackup(responseID: string) {
  if (hasAnswersBackup(responseID)) saveAnswersBackup(responseID, emptyBackup);
}
