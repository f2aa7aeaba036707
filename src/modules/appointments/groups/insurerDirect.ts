import { KnownHMOPartners, KnownHMOPartnerUsertagMatch } from '@/modules/HMODirect/constants';

import type { Appointment } from '../types';

const insurerCodes = new Set<string | undefined>(Object.values(KnownHMOPartners));
const insurerDoctorTags = new Set<string | undefined>(Object.values(KnownHMOPartnerUsertagMatch).flat());

/** After a call with a doctor from an insurer's own queue, the app returns to today's appointment. */
export const shouldCallRedirectBackToAppointment = (usertag?: string) => insurerDoctorTags.has(usertag);

/** Requests to an insurer's own queue have a separate screen, so the lists hide them. */
export const appointmentShouldSkipNewRequest = ({ hmo, usertag }: Appointment) =>
  insurerCodes.has(hmo) || insurerDoctorTags.has(usertag);
