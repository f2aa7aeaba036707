import type { BadDays } from '@test/badDay/BadDay';

import { ScreenFlowName, ScreenNames } from './routeNames';

export const badDays: BadDays = {
  [ScreenNames.Consultations]: { route: ScreenFlowName, params: () => ({ screen: ScreenNames.Consultations }) },
};
