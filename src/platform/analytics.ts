import { report } from './insight';

type Parameters = Record<string, unknown>;

let collecting = true;

const send = (kind: string, fields: Parameters) => (collecting ? report(kind, fields) : Promise.resolve());

export const sendEvent = (name: string, parameters: Parameters = {}) => send('event', { name, parameters });

/** The parameters hold `screen_name` and `screen_class`, and whatever else describes the view. */
export const sendScreenView = (parameters: Parameters) => send('screen-view', { parameters });

export const setAnalyticsUser = (userId: string) => send('analytics-user', { userId });

export const setUserProperty = (name: string, value: string) => send('user-property', { name, value });

/** Nothing is sent from now on, until the app starts again. */
export const stopCollection = () => {
  collecting = false;
};
