import { appendEventName, logEvent, screenTracker } from '@/core/logging/logging';

import { AnalyticsScreenID, type FormModel } from '../constants';
import type { FormPage } from './types';

export type LogData = Record<string, unknown>;

/**
 * `FormController` logs each press of a button, and the form can then log the same press with more data. So each event
 * is delayed, and a second event for the same button replaces the first event.
 */
const CLICK_LOG_DELAY_MS = 100;

export function createFormAnalytics(formName: FormModel | undefined, getCurrentPage: () => FormPage | undefined) {
  const clickTimers = new Map<string, ReturnType<typeof setTimeout>>();
  let nextPageViewData: LogData = {};

  function getPageEventName() {
    const page = getCurrentPage();
    const pageName = page?.analyticsID ?? page?.name ?? page?.id ?? '';
    const formEventName = formName ? (AnalyticsScreenID[formName] ?? formName) : 'FormScreen';
    return formEventName + pageName.replace(/\s/g, '');
  }

  return {
    logPageEvent(suffix?: string, logData: LogData = {}) {
      const eventName = appendEventName(`FS_${getPageEventName()}`, suffix);
      return logEvent(eventName)(logData);
    },
    logClick(buttonID: string | undefined, logData: LogData = {}) {
      const origin = `${getPageEventName()}_${buttonID}`;
      clearTimeout(clickTimers.get(origin));
      const timer = setTimeout(() => logEvent('Click')({ ...logData, origin }), CLICK_LOG_DELAY_MS);
      clickTimers.set(origin, timer);
    },
    setNextPageViewData(logData: LogData) {
      nextPageViewData = logData;
    },
    logPageView() {
      screenTracker(getPageEventName(), nextPageViewData);
      nextPageViewData = {};
    },
  };
}
