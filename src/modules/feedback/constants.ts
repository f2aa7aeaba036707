export const surveyStatusCodes = { pending: 0, answered: 1, expired: 2 } as const;
