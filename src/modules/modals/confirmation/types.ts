import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';
import type { ResultRequest } from '@/core/navigation/returnResult';

import type { ModalKeys } from './constants';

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

export type ConfirmationKey = (typeof ModalKeys)[keyof typeof ModalKeys];

type OwnParams = {
  Quorvela: { hasPreRegistered?: boolean; programStatus?: number };
};

type CommonParams = Question & ResultRequest & { PrimaryAction?: () => void; SecondaryAction?: () => void };

/**
 * The parameters of "Modal__Confirmation". A button runs the function passed for it, which then closes the modal itself;
 * without one the asking screen gets `{ value: "PRIMARY" }` or `{ value: "SECONDARY" }`.
 */
export type ConfirmationParams = CommonParams &
  (KeyedParams<ConfirmationKey, OwnParams> | { __modifierKey?: undefined });

export type ConfirmationMembers = Pick<ConfirmationProps, 'primaryAction' | 'secondaryAction'> & {
  /** Laid over the caller's words, at every drawing. */
  getComponentProps?: () => ConfirmationProps;
};

export type ConfirmationModifier<Key extends ConfirmationKey, State = object> = Modifier<
  CommonParams & ParamsOf<Key, OwnParams>,
  State,
  ConfirmationMembers
>;
