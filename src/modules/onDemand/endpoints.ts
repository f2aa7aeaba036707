import { path } from '@/core/requests/path';

export const ENDPOINTS = {
  getActiveODBookings: '/ondemand/bookings',
  getODBookingDetails: (bookingID: string) => path`/ondemand/details/${bookingID}`,
  reserveOnDemandSession: '/ondemand/reserve',
  cancelOnDemandBooking: '/ondemand/bookings/cancel',
  campaignBookLater: '/patient/campaignbook',
};
