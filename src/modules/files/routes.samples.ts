/*
 * Gives both folder routes sample parameters, built from the token of the `own` record.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';

import { getTokenObject } from '@/core/requests/account';

export const samples: RouteSamples = {
  FileFolder: ({ records }) => ({ tokenObject: getTokenObject(records.own.token) }),
  LabResultsFolder: ({ records }) => ({ tokenObject: getTokenObject(records.own.token) }),
};
