import type { ReactNode } from 'react';

import type { KeyedParams, Modifier, ParamsOf } from '@/core/modifiers/types';
import type { ResultRequest } from '@/core/navigation/returnResult';

import type { ModalKeys } from './constants';

export type AlertKey = keyof typeof ModalKeys;

type ParamsByKey = {
  Quorvela__StillUnavailable: { hasPreRegistered?: boolean };
  Orders__UnavailableBlockedDates: { blockedDates?: readonly unknown[] };
  /** For this alert, `subtitle` must be the name of the area. `item` is only sent to analytics. */
  UnserviceableArea: { type?: 'homeservice' | 'pharmacy'; item?: object };
};

export type AlertState = {
  title?: string;
  subtitle?: ReactNode;
  subtitleComponent?: ReactNode;
  /** A picture above the title, up to 180 points high. */
  icon?: ReactNode;
  /** "OK" by default. */
  actionButtonTitle?: string;
};

type CommonParams = AlertState & ResultRequest;

/** The texts in the alert's own settings (`AlertSettingsFactory`) replace the texts in these route params. */
export type AlertParams = CommonParams & KeyedParams<AlertKey, ParamsByKey>;

/** The actions and settings of one of the alerts in `ModalKeys`. */
export type AlertMembers = {
  /** Called when the patient presses the main button. By default, `backHandler` is called. */
  onSimpleAlertAction?: () => void;
  /** Called instead of closing the alert, so this function must close the alert itself. */
  backHandler?: () => void;
  showCloseButton?: boolean;
  disableBackgroundExit?: boolean;
};

export type AlertScreenMethods = {
  /** Closes the alert. If the previous screen has requested a result, it receives the alert's `__modifierKey`. */
  navigateBack: () => void;
};

export type AlertSettingsFactory<Key extends AlertKey> = Modifier<
  CommonParams & ParamsOf<Key, ParamsByKey>,
  AlertState,
  AlertMembers,
  AlertScreenMethods
>;
