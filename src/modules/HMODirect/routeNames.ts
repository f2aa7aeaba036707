export const ScreenNames = {
  waitingScreen: 'hmodirect/waiting',
  bookingScreen: 'hmodirect/booking',
  selectionScreen: 'hmodirect/selection',
  providers: 'hmodirect/providers',
  claim: 'hmodirect/claim',
  memberships: 'hmodirect/memberships',
} as const;

/** With `demo` the road is walked without a booking. */
export type Road = { partnercode: string; demo?: boolean };

declare global {
  interface RouteParams {
    [ScreenNames.waitingScreen]: Road & { requesttoken?: string };
    [ScreenNames.bookingScreen]: Road;
    [ScreenNames.selectionScreen]: Road & { memberid?: string };
    [ScreenNames.providers]: undefined;
    [ScreenNames.claim]: { partnercode: string } | undefined;
    [ScreenNames.memberships]: undefined;
    'Flow__Accounts/Screen__HealthCareMemberLogin': undefined;
  }
}
