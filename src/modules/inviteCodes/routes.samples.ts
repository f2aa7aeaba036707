/*
 * Supplies sample params, so that the modal opens with the account's own record.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';

import { ScreenNames } from './routeNames';

export const samples: RouteSamples = {
  [ScreenNames.ClaimedInviteCode]: ({ records }) => ({ token: records.own.token }),
};
