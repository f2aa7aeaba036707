/** The steps that the notice of technical difficulties can repeat. */
export const RetryType = { PartnerData: 'PartnerData' } as const;
