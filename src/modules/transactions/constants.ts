/** A bill's `status`. */
export const billTypes = { UNSETTLED: 'unsettled', CLEARED: 'cleared', VOID: 'void' } as const;

/** Its `paymentStatus`, once there was a payment. */
export const billPaymentStatusTypes = { REFUNDED: 'VOIDED', CLEARED: 'PAYMENT_SUCCESS' } as const;

export const LOGCRASH_TAGS = { BILLS: 'Bills', BILLS_ALL: 'Bills All' };
