import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';

import type { ConfirmationContent } from '../confirmation/types';
import type { ModalKeys } from './constants';

export type LongTextKey = (typeof ModalKeys)[keyof typeof ModalKeys];

type ParamsByKey = {
  ReportOrderIssue: { orderid?: string };
};

type CommonParams = ConfirmationContent & {
  initialText?: string;
  /** Called with the typed text when the patient submits it. This function has to close the modal. */
  PrimaryAction?: (text: string) => void;
  /** Called when the patient presses the button to cancel. The modal then closes. */
  SecondaryAction?: () => void;
};

export type LongTextParams = CommonParams & (KeyedParams<LongTextKey, ParamsByKey> | { __modifierKey?: undefined });

export type LongTextState = Pick<ConfirmationContent, 'primaryActionTitle' | 'secondaryActionTitle'> & {
  text: string;
  /** The text field has only one line, and the keyboard doesn't open automatically. */
  isSingleLine?: boolean;
  /** Shows `errorMessage` until the modifier sets `isInvalid` to false. */
  isInvalid?: boolean;
  errorMessage?: string;
  /** Shows a spinner in the primary button. */
  isLoading?: boolean;
  /** Covers the whole modal with a spinner. */
  showActivityIndicator?: boolean;
};

/** With these functions, a modal in `ModalKeys` replaces the texts and actions from the route params. */
export type LongTextMembers = {
  getHeadingProps?: () => Pick<ConfirmationContent, 'heading' | 'subheading'>;
  primaryAction?: () => void;
  secondaryAction?: () => void;
};

export type LongTextSettingsFactory<Key extends LongTextKey> = Modifier<
  CommonParams & ParamsOf<Key, ParamsByKey>,
  LongTextState,
  LongTextMembers
>;
