export const ScreenNames = { UnbindUnverifiedTokens: 'Modal__UnbindUnverifiedTokens' } as const;

declare global {
  interface RouteParams {
    [ScreenNames.UnbindUnverifiedTokens]: undefined;
  }
}
