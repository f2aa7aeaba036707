import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { sandbox } from '@test/sandbox';
import { act, screen, waitFor } from '@testing-library/react';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { isSelectedBaby, selectBaby } from '@/modules/healthRecords/babies/selection';
import { BabyBook } from '@/modules/healthRecords/babyBookSlice';

it.each([
  ['profile/vaccineschedule', 'At Birth'],
  ['profile/growthcharts', "Gabriel's Height"],
  ['profile/growthdatainput', /^Gabriel/],
] as const)(
  '%s opens with the baby of the route, and the parent can then select another baby',
  async (route, content) => {
    const { girl, boy } = await signInParent();
    selectBaby(girl.id);
    await sandbox.delete('/calls');
    openRoute(route, { babyToken: boy.token });
    await screen.findByText(content);
    await waitForRoute(route);
    expect(JSON.stringify(await sandbox.getRequests('/api/babybook/'))).not.toContain(girl.token);

    act(() => selectBaby(girl.id));
    await waitFor(() => expect(screen.queryByText(/Gabriel/)).toBeNull());
    expect(isSelectedBaby(girl.token)).toBe(true);
  },
);

it('opens with the first baby if the route has no baby and the parent has not selected one', async () => {
  await signInParent();
  store.dispatch(BabyBook.setSelectedBabyID(null));
  openRoute('profile/dashboard', { babyToken: '' });
  await screen.findByText(/^(Mia|Gabriel) Reyes$/);
});

it('selects the baby of the route again when the parent returns from the screen of another baby', async () => {
  const { girl, boy } = await signInParent();
  openRoute('profile/growthcharts', { babyToken: boy.token });
  await screen.findByText("Gabriel's Height");
  act(() => navigationRef.navigate('profile/vaccineschedule', { babyToken: girl.token }));
  await waitFor(() => expect(isSelectedBaby(girl.token)).toBe(true));
  act(() => navigationRef.goBack());
  await screen.findByText("Gabriel's Height");
  expect(isSelectedBaby(boy.token)).toBe(true);
});

it('opens a new baby book that the app does not know yet, and shows an error if there is none', async () => {
  const { girl, boy } = await signInParent();
  selectBaby(boy.id);
  store.dispatch(BabyBook.setWhitelistedTokens([boy.token]));
  await sandbox.addFault({ path: '/api/babybook/tokens', status: 500 });
  openRoute('profile/dashboard', { babyToken: girl.token });
  await screen.findByText('The baby book could not be loaded.');
  await screen.findByText('Mia Reyes');

  act(() => navigationRef.navigate('profile/dashboard', { babyToken: 'unknown-token' }, { pop: true }));
  await screen.findByText("This child's baby book could not be found.");
  expect(screen.queryByText(/Reyes/)).toBeNull();
});
