import { control } from '@test/control';
import { showsRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { act, screen, waitFor } from '@testing-library/react';

import { isSelectedBaby, selectBaby } from '@/modules/healthRecords/babies/selection';

it.each([
  ['profile/vaccineschedule', 'At Birth'],
  ['profile/growthcharts', "Gabriel's Height"],
  ['profile/growthdatainput', /^Gabriel/],
] as const)('%s opens for the baby that is named, and lets the parent choose another', async (route, content) => {
  const { girl, boy } = await signInParent();
  selectBaby(girl.id);
  await control.delete('/calls');
  openRoute(route, { babyToken: boy.token });
  await screen.findByText(content);
  await showsRoute(route);
  expect(JSON.stringify(await control.calls('/api/babybook/'))).not.toContain(girl.token);

  act(() => selectBaby(girl.id));
  await waitFor(() => expect(screen.queryByText(/Gabriel/)).toBeNull());
  expect(isSelectedBaby(girl.token)).toBe(true);
});
