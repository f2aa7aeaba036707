export const ScreenName = 'Modal__Confirmation';

const ActionType = { PRIMARY: 'PRIMARY', SECONDARY: 'SECONDARY' } as const;

export type PressedButton = keyof typeof ActionType;

/** Confirmations with their own texts and actions. To open one, pass its key as the route param `__modifierKey`. */
export const ModalKeys = {
  Quorvela: 'Quorvela',
  Accounts__AccountDeletion: 'accounts/AccountDeletion',
  Calls__LeaveCall: 'calls/LeaveCall',
} as const;
