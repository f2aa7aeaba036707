import { sendReport } from './insight';

type Parameters = Record<string, unknown>;

export const sendEvent = (name: string, parameters: Parameters = {}) => sendReport('event', { name, parameters });

/** The parameters hold `screen_name` and `screen_class`, and whatever else describes the view. */
export const sendScreenView = (parameters: Parameters) => sendReport('screen-view', { parameters });

export const setAnalyticsUser = (userId: string) => sendReport('analytics-user', { userId });

export const setUserProperty = (name: string, value: string | null) => sendReport('user-property', { name, value });
