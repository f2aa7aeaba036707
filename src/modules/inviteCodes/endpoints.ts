/**
 * API path for submitting an invite code, without the `/api` prefix.
 */
export const ENDPOINTS = { inviteCode: '/patient/account/invitecode' };
