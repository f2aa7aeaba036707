import { settings } from '@/core/config';

import { sendReport } from './insight';

export const startSessionAnalytics = () => sendReport('session-analytics', { project: settings.sessionProject });

export const setSessionScreen = (name: string) => sendReport('session-screen', { name });

/** Starts a new analytics session. Wait for the returned promise before you set the session's user and tags. */
export const startNewSession = () => sendReport('session', {});

export const setSessionUser = (userId: string) => sendReport('session-user', { userId });

export const setSessionTag = (name: string, value: string) => sendReport('session-tag', { name, value });
