import { path } from '@/core/requests/path';

export const ENDPOINTS = {
  getActiveODBookings: '/ondemand/bookings',
  getODBookingDetails: (requestid: string) => path`/ondemand/details/${requestid}`,
  reserveOnDemandSession: '/ondemand/reserve',
  cancelOnDemandBooking: '/ondemand/bookings/cancel',
  campaignBookLater: '/patient/campaignbook',
};
