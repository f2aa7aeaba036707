import { goTo, waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';

import { navigationRef } from '@/core/navigation/references';

it.each([
  [/Monday/, 'saved'],
  ['Create a new one', expect.stringMatching(/^\d{4}-.*Z$/)],
])('answers %s with its id', async (entry, formInstanceID) => {
  openComponent(() => null);
  const data = [{ id: 'saved', title: 'Ana', subtitle: 'Monday' }];
  await goTo('Modal__FormInstances', { data, prevRoute: navigationRef.getCurrentRoute() });
  await press(entry);
  await waitForRoute('Start', { formInstanceID });
});
