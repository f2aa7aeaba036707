import { path } from '@/core/requests/path';

export const ENDPOINTS = {
  future: '/appointments',
  pending: '/appointments/requests',
  denied: '/appointments/denied',
  newRequests: '/appointments/newrequests',
  checkBooking: '/patient/checkbooking',
  checkFeesByAccount: '/patient/checkfees',
  checkFeesByToken: '/appointments/checkfees',
  bookByAccount: '/patient/register',
  bookByToken: '/appointments/book',
  cancel: '/appointments/cancel',
  cancelNewRequest: '/patient/cancel',
  appointmentInfo: (id: string) => path`/appointments/apprequest/${id}`,
  newRequestInfo: (id: string) => path`/appointments/verificationrequest/${id}`,
  verifyLOA: '/patient/verifyloa',
  invites: '/invites',
  invite: (token: string) => path`/invites/invitation/${token}`,
  publicInvite: (doctorTag: string, token: string) => path`/invites/bookingdetails/${doctorTag}/${token}`,
  ignoreInvite: (token: string) => path`/invites/invitation/${token}/ignore`,
  /** On the doctor directory's own address. */
  blockedDates: '/appointments/blockoff/v2',
};
