/*
 * Opens the modal from a start route, presses one entry, and checks that the start route receives
 * the ID of that entry as `formInstanceID`. The ID of a new form is a UTC time, so that case
 * matches a pattern instead of a fixed value.
 */
import { goTo, waitForRoute } from '@test/openApp';
import { openComponent } from '@test/openRoute';
import { press } from '@test/press';

import { navigationRef } from '@/core/navigation/references';

it.each([
  [/Monday/, 'saved'],
  ['Create a new one', expect.stringMatching(/^\d{4}-.*Z$/)],
])('returns the id of %s when the patient presses it', async (instanceTitle, formInstanceID) => {
  openComponent(() => null);
  const savedInstances = [{ id: 'saved', title: 'Ana', subtitle: 'Monday' }];
  await goTo('Modal__FormInstances', { data: savedInstances, prevRoute: navigationRef.getCurrentRoute() });
  await press(instanceTitle);
  await waitForRoute('Start', { formInstanceID });
});
