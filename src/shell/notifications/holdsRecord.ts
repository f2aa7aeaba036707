import { store } from '@/core/store/store';

/** Whether the account has a proven right to this patient record. */
export const holdsRecord = (token = '') =>
  Object.hasOwn(store.getState().Account.details.validTokenObjectsByToken, token);
