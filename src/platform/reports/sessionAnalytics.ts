import { settings } from '@/core/config';

import { sendReport } from './insight';

export const startSessionAnalytics = () => sendReport('session-analytics', { project: settings.sessionProject });

export const setSessionScreen = (name: string) => sendReport('session-screen', { name });

/**
 * Starts a new session in the session analytics. Users and tags that are set after the returned promise has resolved
 * belong to this session.
 */
export const startNewSession = () => sendReport('session', {});

export const setSessionUser = (userId: string) => sendReport('session-user', { userId });

export const setSessionTag = (name: string, value: string) => sendReport('session-tag', { name, value });
