import { logEvent } from '@/core/logging/logging';

type EventParameters = Parameters<ReturnType<typeof logEvent>>[0];

export const babyBookEventLogger = (name: string, parameters?: EventParameters): void => logEvent(name)(parameters);

/** @alias */
export const healthUpdateFormEventLogger = babyBookEventLogger;
