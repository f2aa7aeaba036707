import type { ResilienceCases } from '@test/resilience/ResilienceCase';

import { ScreenFlowName, ScreenNames } from './routeNames';

export const resilienceCases: ResilienceCases = {
  [ScreenNames.Consultations]: { route: ScreenFlowName, params: () => ({ screen: ScreenNames.Consultations }) },
};
