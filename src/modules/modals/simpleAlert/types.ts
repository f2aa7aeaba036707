import type { ReactNode } from 'react';

import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';
import type { ResultRequest } from '@/core/navigation/returnResult';

import type { ModalKeys } from './constants';

export type AlertKey = keyof typeof ModalKeys;

type OwnParams = {
  Quorvela__StillUnavailable: { hasPreRegistered?: boolean };
  Orders__UnavailableBlockedDates: { blockedDates?: readonly unknown[] };
  /** `subtitle` names the area; `item` is its city, for the analytics. */
  UnserviceableArea: { type?: 'homeservice' | 'pharmacy'; item?: object };
};

export type AlertState = {
  title?: string;
  subtitle?: ReactNode;
  /** Drawn under the subtitle. */
  subtitleComponent?: ReactNode;
  /** A drawing of at most 180 points. */
  icon?: ReactNode;
  /** "OK" without one. */
  actionButtonTitle?: string;
};

type CommonParams = AlertState & ResultRequest;

/** The parameters of "Modal__GenericSimpleAlertModal". What the alert says itself wins over them. */
export type AlertParams = CommonParams & KeyedParams<AlertKey, OwnParams>;

export type AlertMembers = {
  /** The press of the button; without it the button runs `backHandler`. */
  onSimpleAlertAction?: () => void;
  /** How the alert is closed; one screen back without it. */
  backHandler?: () => void;
  showCloseButton?: boolean;
  disableBackgroundExit?: boolean;
};

export type AlertOffers = {
  /** Answers the alert's key to a screen that asked for an answer; else goes back. */
  navigateBack: () => void;
};

export type AlertModifier<Key extends AlertKey> = Modifier<
  CommonParams & ParamsOf<Key, OwnParams>,
  AlertState,
  AlertMembers,
  AlertOffers
>;
