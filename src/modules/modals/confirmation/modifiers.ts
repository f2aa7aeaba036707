/*
 * Maps each confirmation key to a function that loads its texts and actions. `require` stands
 * inside the function, so a module isn't requested before that function is called.
 */
import type { ModifierTable } from '@/core/modifiers/types';

import { ModalKeys } from './constants';
import type { ConfirmationKey } from './types';

export const Modifiers: ModifierTable<ConfirmationKey> = {
  [ModalKeys.Quorvela]: () => require('@/modules/programs/modifiers/quorvelaPrompt').quorvelaPrompt,
  [ModalKeys.Accounts__AccountDeletion]: () => require('@/modules/accounts/modifiers/accountDeletion').accountDeletion,
  [ModalKeys.Calls__LeaveCall]: () => require('@/modules/calls/modifiers/leaveCall').leaveCallConfirmation,
};
