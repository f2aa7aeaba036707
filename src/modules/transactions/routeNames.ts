/** The route of the transaction history. */
export const ScreenFlowName = 'Flow__Refund';

/** The ids of the tabs in the transaction history. They are not routes. */
export const ScreenNames = { Bills: 'Flow__Refund/Bills', Consultations: 'Flow__Refund/Consultations' } as const;
export type HistoryTab = (typeof ScreenNames)[keyof typeof ScreenNames];

declare global {
  interface RouteParams {
    [ScreenFlowName]: { screen?: HistoryTab } | undefined;
  }
}
