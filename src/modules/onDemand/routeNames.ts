/**
 * Gives the route names of the feature's screens and modals short keys. `as const` keeps them
 * literal types, so `RouteParams` can use them as computed keys.
 */
export const ScreenNames = {
  StatusPage: 'OnDemand/StatusPage',
  Specialties: 'OnDemand/Specialties',
  Results: 'OnDemand/Results',
  WillBeCancelled: 'Modal__OnDemandWillBeCancelled',
  NotifyMe: 'Modal__OnDemandNotifyMe',
} as const;

declare global {
  interface RouteParams {
    [ScreenNames.StatusPage]: { sessionID?: string };
    [ScreenNames.Specialties]: { searchText?: string } | undefined;
    [ScreenNames.Results]: { selectedID?: string } | undefined;
    [ScreenNames.WillBeCancelled]: undefined;
    [ScreenNames.NotifyMe]: undefined;
  }
}
