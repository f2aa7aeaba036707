/** @unused */
export const ScreenName = 'Modal__LongTextForm';

/**
 * The uses of this modal that have a modifier, which provides their texts and actions. The route param `__modifierKey`
 * selects one of them.
 */
export const ModalKeys = {
  Quorvela: 'Quorvela',
  Suggestion: 'Suggestion',
  ReportOrderIssue: 'ReportOrderIssue',
} as const;
