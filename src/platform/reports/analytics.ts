import { report } from './insight';

type Parameters = Record<string, unknown>;

export const sendEvent = (name: string, parameters: Parameters = {}) => report('event', { name, parameters });

/** The parameters hold `screen_name` and `screen_class`, and whatever else describes the view. */
export const sendScreenView = (parameters: Parameters) => report('screen-view', { parameters });

export const setAnalyticsUser = (userId: string) => report('analytics-user', { userId });

export const setUserProperty = (name: string, value: string | null) => report('user-property', { name, value });
