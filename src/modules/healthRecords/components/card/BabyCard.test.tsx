import { installFakeClock } from '@test/clock';
import { pullDown } from '@test/drag';
import { openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { sandbox } from '@test/sandbox';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { openTab } from '@/core/navigation/openTab';
import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { selectBaby } from '../../babies/selection';
import { BabyBook } from '../../babyBookSlice';
import { BABYBOOK_PREVIEW_CHOICES } from '../../constants';

/** Opens the sheet with the list of babies and presses "SELECT". If `newBaby` is given, selects that baby first. */
async function confirmBaby({ selectedBaby, newBaby }: { selectedBaby: string; newBaby?: string }) {
  await userEvent.click(screen.getByRole('button', { name: new RegExp(`^${selectedBaby}'s Baby Book`) }));
  const selectButton = await screen.findByRole('button', { name: 'SELECT' });
  if (newBaby) await userEvent.click(screen.getByRole('radio', { name: newBaby }));
  await userEvent.click(selectButton);
}

it('keeps the vaccines on the card when the parent selects the same baby again', async () => {
  await signInParent();
  openRoute('Tabbed');
  await screen.findByText('Next Vaccine');
  await confirmBaby({ selectedBaby: 'Mia' });
  expect(screen.getByText('Next Vaccine')).toBeTruthy();
  expect(screen.queryByText('Changes have been saved.')).toBeNull();
});

it('doesn’t say that vaccines are overdue if they could not be loaded', async () => {
  await signInParent();
  await sandbox.addFault({ path: '/api/babybook/immunizations', status: 400 });
  openRoute('Tabbed');
  await screen.findByText('The vaccines could not be loaded.');
  expect(screen.queryByText('Overdue')).toBeNull();
});

it('shows the questionnaire for the next appointment, but no expired one and none for another one', async () => {
  const { girl, boy } = await signInParent();
  openRoute('Tabbed');
  await screen.findByText('Next Vaccine');
  await confirmBaby({ selectedBaby: 'Mia', newBaby: 'Gabriel Reyes' });
  await screen.findByText('Action Needed');

  await sandbox.post(`/babybook/${boy.token}/questionnaire`, { expirydate: '2020-01-01' });
  await sandbox.post(`/babybook/${boy.token}/questionnaire`, { pqeid: 'another' });
  act(() => selectBaby(girl.id));
  act(() => selectBaby(boy.id));
  await screen.findByText('Overdue');
  expect(screen.queryByText('Action Needed')).toBeNull();
});

it('ends the onboarding and deselects a baby that no longer has a baby book', async () => {
  const { girl } = await signInParent();
  await sandbox.post(`/babybook/${girl.token}/admitted`, { admitted: false });
  const clock = installFakeClock();
  openRoute('Tabbed', { screen: 'Tabbed/Home', params: { onboarding: true } });
  await waitFor(() => expect(screen.queryByText("Mia's Baby Book")).toBeNull(), { interval: 1 });
  await clock.advance(5000);
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ onboarding: false });
  expect(store.getState().BabyBook.selectedBabyID).toBeNull();
  expect(screen.getByText(/introduce you to Gabriel's baby book/)).toBeTruthy();
});

it('fetches the babies again after an error, and when the parent pulls to refresh', async () => {
  const { boy } = await signInParent();
  store.dispatch(BabyBook.setWhitelistedTokens([]));
  await sandbox.post(`/babybook/${boy.token}/admitted`, { admitted: false });
  await sandbox.addFault({ path: '/api/babybook/tokens', status: 500, times: 99 });
  openRoute('Tabbed');
  await screen.findByText(/error occurred when refreshing the list of profiles/, undefined, { timeout: 20_000 });
  await sandbox.delete('/faults');
  act(() => openTab('Tabbed/Messages'));
  act(() => openTab('Tabbed/Home'));
  await screen.findByText("Mia's Baby Book");

  await sandbox.post(`/babybook/${boy.token}/admitted`);
  await waitFor(async () => {
    await pullDown(screen.getByText('Consultations'));
    expect(store.getState().BabyBook.whitelistedTokens).toHaveProperty(boy.token);
  });
});

it('shows that the measurements could not be loaded, and fetches them when the parent returns', async () => {
  const { boy } = await signInParent();
  selectBaby(boy.id);
  store.dispatch(BabyBook.setSelectedPreview(BABYBOOK_PREVIEW_CHOICES.GROWTH));
  await sandbox.addFault({ path: '/api/babybook/growthdata', status: 500 });
  openRoute('Tabbed');
  await screen.findByText('The measurements could not be loaded.');
  act(() => openTab('Tabbed/Messages'));
  act(() => openTab('Tabbed/Home'));
  await screen.findByText(/ kg$/);
});
