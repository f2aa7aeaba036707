import { store } from '@/core/store/store';
import { Form } from '@/modules/forms/slice';

import type { AnswersById } from './answerFormats';

/**
 * Answers that the back end may not have yet. They are saved on the phone, because the app can be closed at any time.
 * `here` contains the answers on this phone. `known` contains all versions of the answers that the back end may have.
 * Don't rename these fields, because phones have saved them with these names.
 */
export type AnswersBackup = { here: AnswersById; known: AnswersById[] };

const scope = 'healthUpdate';
const emptyBackup: AnswersBackup = { here: {}, known: [] };

export const getAnswersBackup = (responseID: string): AnswersBackup => ({
  ...emptyBackup,
  ...store.getState().Form.customFormData[scope]?.[responseID],
});

export const hasAnswersBackup = (responseID: string) => getAnswersBackup(responseID).known.length > 0;

export function saveAnswersBackup(responseID: string, backup: AnswersBackup) {
  store.dispatch(Form.addCustomFormData({ scope, instanceID: responseID, data: backup }));
}

export function deleteAnswersBackup(responseID: string) {
  if (hasAnswersBackup(responseID)) saveAnswersBackup(responseID, emptyBackup);
}
