/** The tasks that the patient can retry in the modal "Modal__TechnicalDifficulties". */
export const RetryType = { PartnerData: 'PartnerData' } as const;
