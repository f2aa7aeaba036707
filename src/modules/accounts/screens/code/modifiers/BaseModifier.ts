import type { Modifier } from '@/core/modifiers/types';
import type { RouteName } from '@/core/navigation/Route';

import type { ExpectedModifiers, Messages, OTPVerificationTypes } from '../../../components/code/constants';
import type { ContactKind } from '../../../constants';

/** The parameters of "OTPScreen". Which of them a flow needs depends on its `type`. */
export type OTPParams = {
  type?: keyof typeof ExpectedModifiers;
  /** Where to go when the screen is left; the main tabs without one. */
  backTo?: RouteName;
  mobilenumber?: string;
  verifytoken?: string;
  updateType?: ContactKind;
  /** The new number or address. */
  value?: string;
  /** The patient record that is claimed, and what the claim was for. */
  token?: string;
  returnURL?: string;
  invitetoken?: string;
  apptConfirmationToken?: string;
};

/** What the service says of a typed code. */
export type CheckedCode = { result: number; token?: string; accesstoken?: string };

/** What an accepted code can do with the screen. */
export type OpenCodeScreen = {
  /** Goes to the opener or the main tabs. While another screen is in front it gives the patient a button instead. */
  leave: () => boolean;
  /** Puts the home tab in the place of this screen and all that lies below it. */
  openHome: () => void;
  /** Asks for the code of a claim next. */
  continueAsClaim: () => void;
  /** Shows a button that leaves the screen. */
  showExitButton: () => void;
  isOpen: () => boolean;
  /** Does something later, if the screen is still open then. */
  after: (milliseconds: number, task: () => void) => void;
};

/** A code on its way to the patient: who checks it, who sends another, and where a good one leads. */
export type PendingCode = {
  /** Where it went. */
  partialText: string;
  OTPVerificationType: keyof typeof OTPVerificationTypes;
  /** Where the way back leads before the code is accepted; one screen back without it. */
  backTo?: RouteName;
  /** What to know of the request that sent it. */
  initialRequestMessage?: string;
  submit: (code: string) => Promise<CheckedCode>;
  VerifyErrorMessage?: Messages;
  successMessage: string;
  /** The code ends a registration: once it is accepted, the number can sign in. */
  opensAccount?: boolean;
  /** Another code follows the accepted one. */
  claimFollows?: boolean;
  onSuccess: (screen: OpenCodeScreen, reply: CheckedCode) => void;
  /** Sends another code and gives the reply's result; without it none is offered. */
  resendOTP?: (captchatoken: string) => Promise<number>;
  ResendErrorMessage?: Messages;
};

export type FoundCode = PendingCode | { missing: string };

/** One flow that ends in a code. It finds the pending request in the store, or says what is missing. */
export type BaseModifier = Modifier<OTPParams, object, FoundCode>;
