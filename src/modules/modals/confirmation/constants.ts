export const ScreenName = 'Modal__Confirmation';

const ActionType = { PRIMARY: 'PRIMARY', SECONDARY: 'SECONDARY' } as const;

/** The button that the patient has pressed. */
export type PressedButton = keyof typeof ActionType;

/**
 * The confirmations that get their texts and actions from a modifier. The route param `__modifierKey` selects one of
 * them.
 */
export const ModalKeys = {
  Quorvela: 'Quorvela',
  Accounts__AccountDeletion: 'accounts/AccountDeletion',
  Calls__LeaveCall: 'calls/LeaveCall',
} as const;
