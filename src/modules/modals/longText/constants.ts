/** @unused */
export const ScreenName = 'Modal__LongTextForm';

/** The uses of this modal that have a modifier. The route param `__modifierKey` selects one of them. */
export const ModalKeys = {
  Quorvela: 'Quorvela',
  Suggestion: 'Suggestion',
  ReportOrderIssue: 'ReportOrderIssue',
} as const;
