import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { AnswerRequest } from '@/core/navigation/answerRequester';

/** The words of a question, as whoever asks it passes them. */
export type Question = {
  heading?: ReactNode;
  subheading?: ReactNode;
  /** Draws more after the heading. */
  headingComponent?: () => ReactNode;
  subheadingComponent?: () => ReactNode;
  /** "No, continue" without one. */
  primaryActionTitle?: string;
  /** "Yes, exit" without one. */
  secondaryActionTitle?: string;
  primaryButtonStyle?: StyleProp<ViewStyle>;
  secondaryButtonStyle?: StyleProp<ViewStyle>;
};

export type ConfirmationProps = Question & {
  children?: ReactNode;
  /** Asks for a word to be typed. */
  confirmationRequired?: boolean;
  /** "CONFIRM" without one. */
  confirmationTextMatch?: string;
  /** Only the typed word enables the button. */
  confirmationForPrimary?: boolean;
  confirmationForSecondary?: boolean;
  hasPrimaryButton?: boolean;
  hasSecondaryButton?: boolean;
  primaryButtonLoading?: boolean;
  /** Gets whether the word was typed, or none was asked for. */
  primaryAction?: (isConfirmed: boolean) => void;
  secondaryAction?: (isConfirmed: boolean) => void;
  /** Leaves the back key to the screen around the question. */
  overrideBackHandler?: boolean;
};

/**
 * The parameters of "Modal__Confirmation". A button runs the function passed for it, which then closes the modal itself;
 * without one the asking screen gets `{ value: "PRIMARY" }` or `{ value: "SECONDARY" }`.
 */
export type ConfirmationParams = Question &
  AnswerRequest & {
    __modifierKey?: string;
    PrimaryAction?: () => void;
    SecondaryAction?: () => void;
    hasPreRegistered?: boolean;
    programStatus?: number;
  };

/** What the open modal offers to its modifier. */
export type ConfirmationHost = {
  params: ConfirmationParams;
  /** Goes back so many screens, the modal counted in; only while the modal is in front. */
  close: (screens?: number) => void;
  /** Puts another screen in the modal's place. */
  replace: (name: string, params?: object) => void;
};

/** One use of the modal: words and actions of its own. */
export type Modifier = (host: ConfirmationHost) => ConfirmationProps;
