/**
 * Names the invite code routes and adds their params to the global `RouteParams`. `as const` keeps
 * the literal names, which the computed keys below need.
 */
export const ScreenNames = {
  InviteCodeScreen: 'InviteCodeScreen',
  ClaimedInviteCode: 'Modal__ClaimedInviteCode',
  ManualLink: 'Modal__ManualLink',
} as const;

declare global {
  interface RouteParams {
    [ScreenNames.InviteCodeScreen]: undefined;
    [ScreenNames.ClaimedInviteCode]: { token?: string } | undefined;
    [ScreenNames.ManualLink]: undefined;
  }
}
