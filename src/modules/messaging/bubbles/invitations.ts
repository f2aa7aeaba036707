import { fallback, flag, type Infer, id, instant, objectOf, optional, text } from '@/core/schemas/schema';
import { namesCombinerArgs } from '@/core/text';

import { valueOrJson } from '../schemas';

const words = fallback(text, '');

/** The `msg` of a doctor's referral to a colleague. */
export const referralSchema = valueOrJson(
  objectOf({
    pxFirstName: words,
    referrerDrDesignation: words,
    referrerDrFirstName: words,
    referrerDrLastName: words,
    referredDrDesignation: words,
    referredDrFirstName: words,
    referredDrLastName: words,
    referredDrSuffix: words,
    referredDrTitle: words,
    referredDrImage: words,
    referredDrTag: words,
  }),
);

/** The `msg` of a doctor's invitation to book. */
export const bookingInviteSchema = valueOrJson(
  objectOf({
    pxFirstName: words,
    docDesignation: words,
    docFirstName: words,
    docLastName: words,
    docSuffix: words,
    virtualConsult: optional(flag),
    appointmentDate: optional(instant),
    startTime: optional(instant),
    tag: words,
    invitetoken: fallback(id, ''),
  }),
);

const greeting = (patient: string, doctor: string) => `Hi${patient && `, ${patient}`}! ${doctor || 'Your doctor'}`;

export function createReferralText(referral: Infer<typeof referralSchema>): string {
  const { pxFirstName, referrerDrDesignation, referrerDrFirstName, referrerDrLastName } = referral;
  const doctor = namesCombinerArgs(referrerDrDesignation, referrerDrFirstName, referrerDrLastName);
  return `${greeting(pxFirstName, doctor)} has referred you to another doctor for further consultation.`;
}

export function createInvitationText(invitation: Infer<typeof bookingInviteSchema>): string {
  const { pxFirstName, docDesignation, docFirstName, docLastName, docSuffix } = invitation;
  const doctor = namesCombinerArgs(docDesignation, docFirstName, docLastName, docSuffix);
  return `${greeting(pxFirstName, doctor)} has invited you to book your next appointment.`;
}
