import { store } from '@/core/store/store';
import { Form } from '@/modules/forms/slice';

import type { AnswersById } from './answerFormats';

/**
 * Answers that the back end may not have yet. They are saved on the phone, because the app can be closed at any time.
 */
export type AnswersBackup = {
  /** The answers on this phone. */
  localAnswers: AnswersById;
  /** All sets of answers that the back end may have. */
  possibleBaseAnswers: AnswersById[];
};

/** The backup in the store. Don't rename these fields, because phones have saved them with these names. */
type SavedBackup = { here: AnswersById; known: AnswersById[] };

const scope = 'healthUpdate';
const emptyBackup: AnswersBackup = { localAnswers: {}, possibleBaseAnswers: [] };

export function getAnswersBackup(responseID: string): AnswersBackup {
  const savedBackup: Partial<SavedBackup> | undefined = store.getState().Form.customFormData[scope]?.[responseID];
  const { here: localAnswers = {}, known: possibleBaseAnswers = [] } = savedBackup ?? {};
  return { localAnswers, possibleBaseAnswers };
}

export const hasAnswersBackup = (responseID: string) => getAnswersBackup(responseID).possibleBaseAnswers.length > 0;

export function saveAnswersBackup(responseID: string, { localAnswers, possibleBaseAnswers }: AnswersBackup) {
  const savedBackup: SavedBackup = { here: localAnswers, known: possibleBaseAnswers };
  store.dispatch(Form.addCustomFormData({ scope, instanceID: responseID, data: savedBackup }));
}

export function deleteAnswersBackup(responseID: string) {
  if (hasAnswersBackup(responseID)) saveAnswersBackup(responseID, emptyBackup);
}
