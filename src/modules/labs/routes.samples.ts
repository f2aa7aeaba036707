/*
 * Supplies sample params for the lab request screen, using the `own` record's token.
 */
import type { RouteSamples } from '@test/phone/RouteSamples';

export const samples: RouteSamples = {
  BlankRequest__LabRequest: ({ records }) => ({ token: records.own.token, uploadid: 'request' }),
};
