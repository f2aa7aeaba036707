import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';

import type { Question } from '../confirmation/types';
import type { ModalKeys } from './constants';

export type LongTextKey = (typeof ModalKeys)[keyof typeof ModalKeys];

type OwnParams = {
  ReportOrderIssue: { orderid?: string };
};

type CommonParams = Question & {
  /** What the field starts with. */
  initialText?: string;
  /** Gets the text as it was typed, and closes the modal itself. */
  PrimaryAction?: (text: string) => void;
  /** Runs before "Cancel" closes the modal. */
  SecondaryAction?: () => void;
};

/** The parameters of "Modal__LongTextForm". */
export type LongTextParams = CommonParams & (KeyedParams<LongTextKey, OwnParams> | { __modifierKey?: undefined });

export type LongTextState = Pick<Question, 'primaryActionTitle' | 'secondaryActionTitle'> & {
  text: string;
  /** One line without a label, for which the keyboard doesn't open by itself. */
  isShort?: boolean;
  /** Shows `errorMessage`, also while the text is corrected. */
  isInvalid?: boolean;
  errorMessage?: string;
  /** The primary button spins. */
  isLoading?: boolean;
  /** The whole panel is covered. */
  showActivityIndicator?: boolean;
};

export type LongTextMembers = {
  getHeadingProps?: () => Pick<Question, 'heading' | 'subheading'>;
  primaryAction?: () => void;
  secondaryAction?: () => void;
};

export type LongTextModifier<Key extends LongTextKey> = Modifier<
  CommonParams & ParamsOf<Key, OwnParams>,
  LongTextState,
  LongTextMembers
>;
