import { getRequestId } from '@/modules/appointments/eventsListSlice';
import { Language } from '@/texts/Language';

import type { Consultation } from './types';

const BookingSteps = [Language.get('txt391'), Language.get('txt392')];

const verification = Language.get('txt393');
const payment = Language.get('txt394');
const healthCard = Language.get('txt395');

const stepStates = {
  direct_new: [...BookingSteps, verification, payment],
  direct_old: [...BookingSteps, payment],
  loa_new: [...BookingSteps, verification, healthCard],
  loa_old: [...BookingSteps, healthCard],
};

/** `type` is the request's event type or its patient type. */
export function getBookingSteps(type?: string, hmo?: string): string[] {
  const isNew = type === 'newRequests' || type === 'new';
  return stepStates[`${hmo ? 'loa' : 'direct'}_${isNew ? 'new' : 'old'}`];
}

/** What the cancellation form needs, from the record that a screen was opened with and the one that it shows. */
export const getCancelParams = (given: Consultation, shown: Consultation) => ({
  _eventType:
    given._eventType ??
    ((given.matchtype ?? shown.matchtype) === 'new' ? ('newRequests' as const) : ('pending' as const)),
  requestid: getRequestId(shown) || getRequestId(given),
  token: shown.token || given.token,
});
