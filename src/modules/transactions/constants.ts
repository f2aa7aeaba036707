/** The values of a bill's `status`. */
export const billTypes = { UNSETTLED: 'unsettled', CLEARED: 'cleared', VOID: 'void' } as const;

/** The values of a bill's `paymentStatus`. A bill without a payment has no `paymentStatus`. */
export const billPaymentStatusTypes = { REFUNDED: 'VOIDED', CLEARED: 'PAYMENT_SUCCESS' } as const;

export const LOGCRASH_TAGS = { BILLS: 'Bills', BILLS_ALL: 'Bills All' };
