import { allowEmpty, path } from '@/core/requests/path';

export const ENDPOINTS = {
  /** The response contains both lists, `now` and `future`. */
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
  /** The end of a URL that starts with `appointmentInfo` or `newRequestInfo`. */
  updateLOA: '/update/loa',
  verifyLOA: '/patient/verifyloa',
  invitesAll: '/invites',
  invitesSpecific: (token: string) => path`/invites/invitation/${token}`,
  invitesSpecificPublic: (doctorTag: string, token: string) =>
    path`/invites/bookingdetails/${allowEmpty(doctorTag)}/${token}`,
  ignoreInvite: (token: string) => path`/invites/invitation/${token}/ignore`,
  /** Use this path with `appConfig.getDirectoryAPIURL`. */
  blockedDates: '/appointments/blockoff/v2',
};
