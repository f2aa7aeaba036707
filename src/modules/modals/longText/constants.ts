/** @unused */
export const ScreenName = 'Modal__LongTextForm';

/** The forms that this modal can show. The route param `__modifierKey` selects one of them. */
export const ModalKeys = {
  Quorvela: 'Quorvela',
  Suggestion: 'Suggestion',
  ReportOrderIssue: 'ReportOrderIssue',
} as const;
