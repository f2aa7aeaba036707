/*
 * Gives each kind of analytics call its own report kind and passes it to `sendReport`, whose
 * result goes back to the caller; no state is kept here.
 */
import { sendReport } from './insight';

type EventParameters = Record<string, unknown>;

export const sendEvent = (name: string, parameters: EventParameters = {}) => sendReport('event', { name, parameters });

/** `parameters` must contain `screen_name` and `screen_class`. */
export const sendScreenView = (parameters: EventParameters) => sendReport('screen-view', { parameters });

export const setAnalyticsUser = (userId: string) => sendReport('analytics-user', { userId });

export const setUserProperty = (name: string, value: string | null) => sendReport('user-property', { name, value });
