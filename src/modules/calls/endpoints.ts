export const ENDPOINTS = {
  activeSession: '/sessions/active',
  activeSessions: '/sessions/accountactive',
  allSessions: '/sessions/all',
  sessionDetails: '/sessions/details',
  patientRTCToken: '/sessions/details/rtctoken',
};
