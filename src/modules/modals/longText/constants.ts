/** @unused */
export const ScreenName = 'Modal__LongTextForm';

/** The texts that bring their own question and go their own way; passed as `__modifierKey`. */
export const ModalKeys = {
  Quorvela: 'Quorvela',
  Suggestion: 'Suggestion',
  ReportOrderIssue: 'ReportOrderIssue',
} as const;
