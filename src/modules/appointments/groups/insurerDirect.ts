import { KnownHMOPartners, KnownHMOPartnerUsertagMatch } from '@/modules/HMODirect/constants';

import type { Appointment } from '../types';

const partners = new Set<string | undefined>(Object.values(KnownHMOPartners));
const doctors = new Set<string | undefined>(Object.values(KnownHMOPartnerUsertagMatch).flat());

/** Whether the doctor sees patients through an insurer's own queue: after a call there, the day's appointment is next. */
export const shouldCallRedirectBackToAppointment = (usertag?: string) => doctors.has(usertag);

/** A request to such a queue has a screen of its own and stays out of the lists. */
export const appointmentShouldSkipNewRequest = ({ hmo, usertag }: Appointment) =>
  partners.has(hmo) || doctors.has(usertag);
