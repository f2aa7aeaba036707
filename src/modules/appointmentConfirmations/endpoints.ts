import { orEmpty, path } from '@/core/requests/path';

export const ENDPOINTS = {
  apptConfirmationStatus: (reminderId = '') => path`/appointmentconfirmation/${orEmpty(reminderId)}`,
  unverifiedTokens: '/appointmentconfirmation/unverifiedtokens',
};
