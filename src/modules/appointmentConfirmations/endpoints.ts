import { allowEmpty, path } from '@/core/requests/path';

export const ENDPOINTS = {
  apptConfirmationStatus: (reminderId = '') => path`/appointmentconfirmation/${allowEmpty(reminderId)}`,
  unverifiedTokens: '/appointmentconfirmation/unverifiedtokens',
};
