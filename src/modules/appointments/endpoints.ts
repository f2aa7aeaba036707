import { orEmpty, path } from '@/core/requests/path';

export const ENDPOINTS = {
  /** One reply holds both. */
  now: '/appointments',
  future: '/appointments',
  pending: '/appointments/requests',
  denied: '/appointments/denied',
  requests: '/appointments/newrequests',
  checkBooking: '/patient/checkbooking',
  verifyBooking: '/patient/verify',
  checkFeesByAccount: '/patient/checkfees',
  checkFeesByToken: '/appointments/checkfees',
  bookByAccount: '/patient/register',
  book: '/appointments/book',
  cancel: '/appointments/cancel',
  cancelToken: '/patient/cancel',
  appointmentInfo: (id: string) => path`/appointments/apprequest/${id}`,
  newRequestInfo: (id: string) => path`/appointments/verificationrequest/${id}`,
  /** Follows either of these two. */
  updateLOA: '/update/loa',
  verifyLOA: '/patient/verifyloa',
  invitesAll: '/invites',
  invitesSpecific: (token: string) => path`/invites/invitation/${token}`,
  invitesSpecificPublic: (doctorTag: string, token: string) =>
    path`/invites/bookingdetails/${orEmpty(doctorTag)}/${token}`,
  ignoreInvite: (token: string) => path`/invites/invitation/${token}/ignore`,
  /** On the doctor directory's own address. */
  blockedDates: '/appointments/blockoff/v2',
};
