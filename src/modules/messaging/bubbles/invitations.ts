import { fallback, flag, type Infer, id, instant, objectOf, optional, text } from '@/core/schemas/schema';
import { namesCombinerArgs } from '@/core/text';

import { objectOrJson } from '../schemas';

const textOrEmpty = fallback(text, '');

/** The `msg` of a message with which a doctor refers the patient to another doctor. */
export const referralSchema = objectOrJson(
  objectOf({
    pxFirstName: textOrEmpty,
    referrerDrDesignation: textOrEmpty,
    referrerDrFirstName: textOrEmpty,
    referrerDrLastName: textOrEmpty,
    referredDrDesignation: textOrEmpty,
    referredDrFirstName: textOrEmpty,
    referredDrLastName: textOrEmpty,
    referredDrSuffix: textOrEmpty,
    referredDrTitle: textOrEmpty,
    referredDrImage: textOrEmpty,
    referredDrTag: textOrEmpty,
  }),
);

/** The `msg` of a message with which a doctor invites the patient to book an appointment. */
export const bookingInviteSchema = objectOrJson(
  objectOf({
    pxFirstName: textOrEmpty,
    docDesignation: textOrEmpty,
    docFirstName: textOrEmpty,
    docLastName: textOrEmpty,
    docSuffix: textOrEmpty,
    virtualConsult: optional(flag),
    appointmentDate: optional(instant),
    startTime: optional(instant),
    /** Identifies the doctor's profile. */
    tag: textOrEmpty,
    invitetoken: fallback(id, ''),
  }),
);

/** Creates the start of a sentence, such as "Hi, Liza! Dr. Ana Cruz". */
function createSentenceStart(patientName: string, doctorName: string): string {
  const salutation = patientName ? `Hi, ${patientName}!` : 'Hi!';
  return `${salutation} ${doctorName || 'Your doctor'}`;
}

export function createReferralText(referral: Infer<typeof referralSchema>): string {
  const { pxFirstName, referrerDrDesignation, referrerDrFirstName, referrerDrLastName } = referral;
  const doctorName = namesCombinerArgs(referrerDrDesignation, referrerDrFirstName, referrerDrLastName);
  const sentenceStart = createSentenceStart(pxFirstName, doctorName);
  return `${sentenceStart} has referred you to another doctor for further consultation.`;
}

export function createInvitationText(invitation: Infer<typeof bookingInviteSchema>): string {
  const { pxFirstName, docDesignation, docFirstName, docLastName, docSuffix } = invitation;
  const doctorName = namesCombinerArgs(docDesignation, docFirstName, docLastName, docSuffix);
  const sentenceStart = createSentenceStart(pxFirstName, doctorName);
  return `${sentenceStart} has invited you to book your next appointment.`;
}
