import type { ReactNode } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';
import type { ResultRequest } from '@/core/navigation/returnResult';

import type { ModalKeys } from './constants';

/** Route params for the texts and styles of a dialog that asks the patient to confirm something. */
export type ConfirmationContent = {
  heading?: ReactNode;
  subheading?: ReactNode;
  /** Rendered after the heading. */
  headingComponent?: () => ReactNode;
  subheadingComponent?: () => ReactNode;
  /** "No, continue" by default. */
  primaryActionTitle?: string;
  /** "Yes, exit" by default. */
  secondaryActionTitle?: string;
  primaryButtonStyle?: StyleProp<ViewStyle>;
  secondaryButtonStyle?: StyleProp<ViewStyle>;
};

export type ConfirmationProps = ConfirmationContent & {
  children?: ReactNode;
  /** Shows a text field in which the patient has to type `confirmationTextMatch`. */
  confirmationRequired?: boolean;
  /** The word that the patient has to type. "CONFIRM" by default. */
  confirmationTextMatch?: string;
  /** Disables the primary button until the patient has typed `confirmationTextMatch`. */
  confirmationForPrimary?: boolean;
  /** Disables the secondary button until the patient has typed `confirmationTextMatch`. */
  confirmationForSecondary?: boolean;
  hasPrimaryButton?: boolean;
  hasSecondaryButton?: boolean;
  primaryButtonLoading?: boolean;
  /** `isConfirmed` is false if the patient still has to type `confirmationTextMatch`. */
  primaryAction?: (isConfirmed: boolean) => void;
  secondaryAction?: (isConfirmed: boolean) => void;
  /** If true, the screen around the confirmation handles the back key. By default, the back key does nothing. */
  overrideBackHandler?: boolean;
};

export type ConfirmationKey = (typeof ModalKeys)[keyof typeof ModalKeys];

type ParamsByKey = {
  Quorvela: { hasPreRegistered?: boolean; programStatus?: number };
};

type CommonParams = ConfirmationContent & ResultRequest & { PrimaryAction?: () => void; SecondaryAction?: () => void };

/**
 * `PrimaryAction` and `SecondaryAction` must close the modal themselves. Without these actions, the modal closes and
 * returns the pressed button to the screen in `prevState`.
 */
export type ConfirmationParams = CommonParams &
  (KeyedParams<ConfirmationKey, ParamsByKey> | { __modifierKey?: undefined });

/**
 * The texts and actions of one of the confirmations in `ModalKeys`. These actions replace the actions from the route
 * params.
 */
export type ConfirmationMembers = Pick<ConfirmationProps, 'primaryAction' | 'secondaryAction'> & {
  /** Called in each render. The returned props replace the props from the route params. */
  getComponentProps?: () => ConfirmationProps;
};

export type ConfirmationSettingsFactory<Key extends ConfirmationKey, State = object> = Modifier<
  CommonParams & ParamsOf<Key, ParamsByKey>,
  State,
  ConfirmationMembers
>;
