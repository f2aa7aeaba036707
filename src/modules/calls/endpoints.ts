export const ENDPOINTS = {
  activeSession: '/sessions/active',
  activeSessions: '/sessions/accountactive',
  allSessions: '/sessions/all',
};
