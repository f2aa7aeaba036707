/*
 * Names the two consent routes and adds their optional params to the global route types; the
 * literal names serve as keys.
 */
import type { ConsentParams } from './types';

export const ScreenNames = {
  ConsentAcknowledge: 'Flow__Consent/ConsentAcknowledge',
  ConsentAcknowledgeV2: 'Flow__Consent/ConsentAcknowledgeV2',
} as const;

declare global {
  interface RouteParams {
    [ScreenNames.ConsentAcknowledge]: ConsentParams | undefined;
    [ScreenNames.ConsentAcknowledgeV2]: ConsentParams | undefined;
  }
}
