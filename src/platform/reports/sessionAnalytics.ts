import { settings } from '@/core/config';

import { report } from './insight';

export const startSessionAnalytics = () => report('session-analytics', { project: settings.sessionProject });

export const setSessionScreen = (name: string) => report('session-screen', { name });

/** Settles when the session has started: what is set from then on belongs to it. */
export const startNewSession = () => report('session', {});

export const setSessionUser = (userId: string) => report('session-user', { userId });

export const setSessionTag = (name: string, value: string) => report('session-tag', { name, value });
