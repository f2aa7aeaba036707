import type { Modifier } from '@/core/modifiers/types';
import type { RouteName } from '@/core/navigation/Route';

import type { ExpectedModifiers, Messages, OTPVerificationTypes } from '../../../components/code/constants';
import type { ContactType } from '../../../constants';

/**
 * The route params of "OTPScreen". The `type` says what the code is for, such as signing in. The other params depend on
 * the `type`.
 */
export type OTPParams = {
  type?: keyof typeof ExpectedModifiers;
  /** The screen that opens after "OTPScreen". By default, the main tabs. */
  backTo?: RouteName;
  mobilenumber?: string;
  verifytoken?: string;
  updateType?: ContactType;
  /** The new mobile number or email address. */
  value?: string;
  /** The patient record to add to the account. */
  token?: string;
  /** The link that opens after the patient record was added to the account. */
  returnURL?: string;
  /** An invitation to book an appointment. The booking opens after the patient record was added to the account. */
  invitetoken?: string;
  /** The appointment reminder that opens after the patient record was added to the account. */
  apptConfirmationToken?: string;
};

export type VerifyResponse = {
  /**
   * 1 if the code was accepted, 0 if it is wrong, and -1 if it has expired. The meaning of other values depends on the
   * type of code. 0 can also mean that a newer code has replaced this one. For health cards, 0 means any rejection.
   */
  result: number;
  token?: string;
  accesstoken?: string;
};

/** The functions that control "OTPScreen" after a code was accepted. */
export type CodeScreenActions = {
  /**
   * Opens the screen that `backTo` names, and returns true. If another screen covers "OTPScreen", shows the exit button
   * instead and returns false.
   */
  leave: () => boolean;
  /** Replaces this screen and all screens behind it with the home tab. */
  openHome: () => void;
  /** Asks for another code, which adds a patient record to the account. */
  continueAsClaim: () => void;
  showExitButton: () => void;
  isOpen: () => boolean;
  /** Runs a task after a delay, unless the screen has closed. A new task replaces a task that hasn't run yet. */
  runAfter: (milliseconds: number, task: () => void) => void;
};

/** A code that was sent to the patient, and what "OTPScreen" does with it. */
export type PendingVerification = {
  /** Where the code was sent: a mobile number or an email address, partly hidden. */
  partialText: string;
  OTPVerificationType: keyof typeof OTPVerificationTypes;
  /** The screen that the back button opens for a signed-out patient. */
  backTo?: RouteName;
  initialRequestMessage?: string;
  submit: (code: string) => Promise<VerifyResponse>;
  VerifyErrorMessage?: Messages;
  successMessage: string;
  isRegistration?: boolean;
  /** Whether the patient has to enter another code afterwards, to add a patient record to the account. */
  isFollowedByClaim?: boolean;
  onSuccess: (screen: CodeScreenActions, response: VerifyResponse) => void;
  /**
   * Requests another code and returns a number such as `RESULT_RESEND.SUCCESS`. Undefined if the patient can't request
   * another code.
   */
  resendOTP?: (captchatoken: string) => Promise<number>;
  ResendErrorMessage?: Messages;
};

/** `setupError` says which data is missing to check a code. */
export type PendingVerificationOrError = PendingVerification | { setupError: string };

/**
 * There is one modifier for each purpose of a code, such as signing in. The modifier tells "OTPScreen" where the code
 * was sent, how to check the code, and what to do next.
 */
export type BaseModifier = Modifier<OTPParams, object, PendingVerificationOrError>;
