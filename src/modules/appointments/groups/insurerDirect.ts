import { KnownHMOPartners, KnownHMOPartnerUsertagMatch } from '@/modules/HMODirect/constants';

import type { Appointment } from '../types';

// Some insurers have their own doctors. A patient with a health card of such an insurer doesn't book an appointment,
// but joins the queue of one of these doctors and waits for the call.

const insurerCodes = new Set<string | undefined>(Object.values(KnownHMOPartners));
const insurerDoctorTags = new Set<string | undefined>(Object.values(KnownHMOPartnerUsertagMatch).flat());

/**
 * Whether the app returns to the screen of today's appointment after a call with this doctor. True for the doctors
 * in `KnownHMOPartnerUsertagMatch`.
 */
export const shouldCallRedirectBackToAppointment = (usertag?: string) => insurerDoctorTags.has(usertag);

/**
 * The lists of appointments hide requests to the insurers' own doctors, because these requests have their own screen.
 */
export const appointmentShouldSkipNewRequest = ({ hmo, usertag }: Appointment) =>
  insurerCodes.has(hmo) || insurerDoctorTags.has(usertag);
