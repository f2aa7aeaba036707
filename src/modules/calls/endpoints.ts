export const ENDPOINTS = { activeSessions: '/sessions/accountactive', allSessions: '/sessions/all' };
