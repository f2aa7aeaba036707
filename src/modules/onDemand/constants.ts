/** The back end sets the status. The patient pays first, then the doctor approves; all other statuses are final. */
export const ODBookingStatus = {
  forApproval: 1,
  forPayment: 2,
  accepted: 3,
  declined: 4,
  cancelled: 5,
  unanswered: 6,
  paymentExpired: 7,
} as const;

/** The `result` of a reservation if the patient already has an active booking. */
export const HAS_ACTIVE_BOOKING = -1;

export const CancelResults = { cancelled: 1, alreadyAccepted: -1 } as const;
