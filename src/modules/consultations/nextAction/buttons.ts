import type { ButtonClass } from '@/components/buttons/buttonClasses';
import { checkLOAFields, requiresLOA } from '@/modules/appointments/groups/loa';
import { getDisplayStatus, isMoved } from '@/modules/appointments/groups/stages';
import { surveyStatusCodes } from '@/modules/feedback/constants';
import { Language } from '@/texts/Language';

import type { Consultation } from '../types';

type ButtonStyle = {
  title: string;
  /** A shorter version of `title`. */
  titleSecondary?: string;
  buttonClass: ButtonClass;
};

const bookAgainTitle = Language.get('txt1089');

const buttonStyles = {
  viewSimilar: { title: Language.get('txt549'), buttonClass: 'btn004Blue' },
  viewOriginal: { title: 'View Consultation', buttonClass: 'btn004Blue' },
  bookFollowup: { title: Language.get('txt548'), titleSecondary: bookAgainTitle, buttonClass: 'btn004Blue' },
  bookAgain: { title: bookAgainTitle, buttonClass: 'btn004Blue' },
  saveScreenshot: { title: Language.get('txt456'), buttonClass: 'btn004Blue' },
  waiting: { title: Language.get('txt538'), buttonClass: 'btn004Green' },
  payment: { title: Language.get('txt519'), buttonClass: 'btn004Blue' },
  messageDoctor: { title: 'Send a Message', buttonClass: 'btn004Blue' },
  messageDoctorSecondary: { title: 'Send a Message', buttonClass: 'btn004Unselected' },
  returnToCall: { title: Language.get('txt546'), buttonClass: 'btn004Green' },
  rateConsult: { title: 'Rate Consultation', buttonClass: 'btn004Blue' },
  loaSubmit: { title: Language.get('txt484'), buttonClass: 'btn004Crimson' },
  loaComplete: { title: Language.get('txt965'), buttonClass: 'btn004Crimson' },
  confirmInvite: { title: 'Confirm', buttonClass: 'btn004Blue' },
  confirmAppointment: { title: 'Respond', buttonClass: 'btn004Crimson' },
  viewFiles: { title: 'View Files', buttonClass: 'btn004Unselected' },
} satisfies Record<string, ButtonStyle>;

export type ButtonKey = keyof typeof buttonStyles;

export const BottomButtonStyles: Record<ButtonKey, ButtonStyle> = buttonStyles;

/** Returns the buttons to show. `hasValidToken` says whether the account has access to the patient record. */
export function getButtonProps(consultation: Consultation, hasValidToken: boolean, activeCall?: object): ButtonKey[] {
  const { status, virtualconsult, reminderid, surveyinfo, originalAppointment, lastMessage } = consultation;
  const hasCall = Boolean(consultation.callInfo || activeCall);
  const callButtons: ButtonKey[] | undefined = hasCall ? ['returnToCall'] : undefined;
  const hasOpenReminder = Boolean(reminderid) && getDisplayStatus(consultation) === '__apptConfirmation_pending';
  if (hasOpenReminder) return callButtons ?? ['confirmAppointment'];
  if (isMoved(consultation)) return callButtons ?? ['saveScreenshot'];
  switch (status) {
    case 'cancelled':
    case 'Cancel':
    case 'Denied':
    case 'autocancelled':
    case 'reject':
      return [originalAppointment ? 'viewOriginal' : 'viewSimilar'];
    case 'Skip':
    case 'NoShow':
      return callButtons ?? ['messageDoctor'];
    case 'Queued':
      return callButtons ?? [virtualconsult && consultation._eventType === 'now' ? 'waiting' : 'saveScreenshot'];
    case 'Serving':
      return callButtons ?? [virtualconsult ? 'waiting' : 'saveScreenshot'];
    case 'Complete': {
      const canRate = surveyinfo?.status === surveyStatusCodes.pending;
      if (canRate) return callButtons ?? ['viewFiles', 'rateConsult', 'messageDoctorSecondary'];
      return callButtons ?? ['bookFollowup', 'messageDoctorSecondary'];
    }
    case 'loareject':
      return ['bookAgain'];
    default: {
      const hasChat = Boolean(lastMessage) && status === 'Pending';
      return getRequestButtons(consultation, hasValidToken || hasChat);
    }
  }
}

/** The buttons while the clinic hasn't accepted the booking request yet. */
function getRequestButtons(bookingRequest: Consultation, canMessage: boolean): ButtonKey[] {
  const messageButtons: ButtonKey[] = canMessage ? ['messageDoctorSecondary'] : [];
  if (bookingRequest.status === 'payment') return ['payment', ...messageButtons];
  // LOA: the letter of authorisation, in which the insurer agrees to pay for the consultation.
  if (requiresLOA(bookingRequest)) {
    const [hasMemberID, hasLOACode, hasLOAFile] = checkLOAFields(bookingRequest);
    const hasStartedLOA = hasMemberID || hasLOACode || hasLOAFile;
    return [hasStartedLOA ? 'loaComplete' : 'loaSubmit'];
  }
  if (bookingRequest.invitetoken) return ['confirmInvite', ...messageButtons];
  return [canMessage ? 'messageDoctor' : 'saveScreenshot'];
}
