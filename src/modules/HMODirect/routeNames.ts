export const ScreenNames = {
  waitingScreen: 'hmodirect/waiting',
  bookingScreen: 'hmodirect/booking',
  selectionScreen: 'hmodirect/selection',
  providers: 'hmodirect/providers',
  claim: 'hmodirect/claim',
  memberships: 'hmodirect/memberships',
} as const;

/** The insurer, and whether its screens are in demo mode. Demo mode shows the same screens, but books nothing. */
export type QueueParams = { partnercode: string; demo?: boolean };

declare global {
  interface RouteParams {
    [ScreenNames.waitingScreen]: QueueParams & { requesttoken?: string };
    [ScreenNames.bookingScreen]: QueueParams;
    [ScreenNames.selectionScreen]: QueueParams & { memberid?: string };
    [ScreenNames.providers]: undefined;
    [ScreenNames.claim]: { partnercode: string } | undefined;
    [ScreenNames.memberships]: undefined;
    'Flow__Accounts/Screen__HealthCareMemberLogin': undefined;
  }
}
