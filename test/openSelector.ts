import { navigationRef } from '@/core/navigation/references';

import { goTo } from './openApp';
import { openComponent } from './openRoute';

/** Opens a list from an empty screen, which then receives the selected item as its param `answer`. */
export async function openSelector(params: object, route = 'Flow__Selectors/ItemSelector') {
  openComponent(() => null);
  const { key, name } = navigationRef.getCurrentRoute() ?? {};
  await goTo(route, { __sourceRequest: 'answer', prevState: { key, name }, ...params });
}
