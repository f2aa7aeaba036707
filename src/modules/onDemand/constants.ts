/** Only the back end moves a request: from payment to approval, and from either to an end. */
export const ODBookingStatus = {
  forApproval: 1,
  forPayment: 2,
  accepted: 3,
  declined: 4,
  cancelled: 5,
  unanswered: 6,
  paymentExpired: 7,
} as const;

/** What a reservation answers while the patient has another request. */
export const ACTIVE_ALREADY = -1;

export const CancelResults = { cancelled: 1, alreadyAccepted: -1 } as const;
