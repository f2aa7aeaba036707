export const ScreenName = 'Modal__Confirmation';

/** The two answers to a question. */
const ActionType = { PRIMARY: 'PRIMARY', SECONDARY: 'SECONDARY' } as const;

export type Answer = keyof typeof ActionType;

/** The questions that bring their own words and actions; passed as `__modifierKey`. */
export const ModalKeys = {
  Quorvela: 'Quorvela',
  Accounts__AccountDeletion: 'accounts/AccountDeletion',
  Calls__LeaveCall: 'calls/LeaveCall',
} as const;
