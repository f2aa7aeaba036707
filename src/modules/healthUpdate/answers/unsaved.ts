import { store } from '@/core/store/store';
import { Form } from '@/modules/forms/slice';

import type { Answers } from './wire';

/** The answers here, as they are sent, and what is known of the server's: `changes.ts` tells more. */
export type Unsaved = { here: Answers; known: Answers[] };

const scope = 'healthUpdate';
const nothing: Unsaved = { here: {}, known: [] };

/** What the app has ended with before the server had it. */
export const unsavedOf = (responseID: string): Unsaved => ({
  ...nothing,
  ...store.getState().Form.customFormData[scope]?.[responseID],
});

export function keepUnsaved(responseID: string, data: Unsaved) {
  store.dispatch(Form.addCustomFormData({ scope, instanceID: responseID, data }));
}

export function forgetUnsaved(responseID: string) {
  if (unsavedOf(responseID).known.length) keepUnsaved(responseID, nothing);
}
