export const ScreenName = 'Modal__Confirmation';

const ActionType = { PRIMARY: 'PRIMARY', SECONDARY: 'SECONDARY' } as const;

export type PressedButton = keyof typeof ActionType;

/**
 * Each of these confirmations has a modifier, which provides its texts and actions. The route param `__modifierKey`
 * selects the confirmation.
 */
export const ModalKeys = {
  Quorvela: 'Quorvela',
  Accounts__AccountDeletion: 'accounts/AccountDeletion',
  Calls__LeaveCall: 'calls/LeaveCall',
} as const;
