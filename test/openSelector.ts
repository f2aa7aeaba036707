import { navigationRef } from '@/core/navigation/references';

import { goTo } from './openApp';
import { openComponent } from './openRoute';

/** Opens a selector from an empty screen. This screen then receives the selected value as its param `answer`. */
export async function openSelector(params: object, route = 'Flow__Selectors/ItemSelector') {
  openComponent(() => null);
  const { key, name } = navigationRef.getCurrentRoute() ?? {};
  await goTo(route, { __sourceRequest: 'answer', prevState: { key, name }, ...params });
}
