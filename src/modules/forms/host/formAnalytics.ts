import { appendEventName, logEvent, screenTracker } from '@/core/logging/logging';

import { AnalyticsScreenID, type FormModel } from '../constants';
import type { FormPage } from './types';

export type LogData = Record<string, unknown>;

/** One press is told of twice, the second time with the form's data: only the later one is logged. */
const CLICK_PAUSE = 100;

/** The events of one open form, named after it and the page that is shown. */
export function formAnalytics(formType: FormModel | undefined, shownPage: () => FormPage | undefined) {
  const clicks = new Map<string, ReturnType<typeof setTimeout>>();
  let forNextView: LogData = {};

  function name() {
    const page = shownPage();
    const pagePart = page?.analyticsID ?? page?.name ?? page?.id ?? '';
    return (formType ? (AnalyticsScreenID[formType] ?? formType) : 'FormScreen') + pagePart.replace(/\s/g, '');
  }

  return {
    event: (suffix?: string, data: LogData = {}) => logEvent(appendEventName(`FS_${name()}`, suffix))(data),
    click(buttonID: string | undefined, data: LogData = {}) {
      const origin = `${name()}_${buttonID}`;
      clearTimeout(clicks.get(origin));
      const timer = setTimeout(() => logEvent('Click')({ ...data, origin }), CLICK_PAUSE);
      clicks.set(origin, timer);
    },
    keepForNextView(data: LogData) {
      forNextView = data;
    },
    view() {
      screenTracker(name(), forNextView);
      forNextView = {};
    },
  };
}
