import { ModalKeys } from './constants';
import { accountDeletion } from './modifiers/accountDeletion';
import { leaveCall } from './modifiers/leaveCall';
import { quorvela } from './modifiers/quorvela';
import type { Modifier } from './types';

/** One line a use. */
const modifiers: Record<string, Modifier> = {
  [ModalKeys.Quorvela]: quorvela,
  [ModalKeys.Accounts__AccountDeletion]: accountDeletion,
  [ModalKeys.Calls__LeaveCall]: leaveCall,
};

export const findModifier = (key = ''): Modifier | undefined =>
  Object.hasOwn(modifiers, key) ? modifiers[key] : undefined;
