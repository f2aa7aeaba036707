export const ENDPOINTS = { activeSessions: '/sessions/accountactive' };
