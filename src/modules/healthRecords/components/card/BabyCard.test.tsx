import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { pullDown } from '@test/drag';
import { openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { openTab } from '@/core/navigation/openTab';
import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { selectBaby } from '../../babies/selection';
import { BabyBook } from '../../babyBookSlice';
import { BABYBOOK_PREVIEW_CHOICES } from '../../constants';

async function choose(baby: string, option?: string) {
  await userEvent.click(screen.getByRole('button', { name: new RegExp(`^${baby}'s Baby Book`) }));
  const select = await screen.findByRole('button', { name: 'SELECT' });
  if (option) await userEvent.click(screen.getByRole('radio', { name: option }));
  await userEvent.click(select);
}

it('keeps the baby’s vaccines when the same baby is selected again', async () => {
  await signInParent();
  openRoute('Tabbed');
  await screen.findByText('Next Vaccine');
  await choose('Mia');
  expect(screen.getByText('Next Vaccine')).toBeTruthy();
  expect(screen.queryByText('Changes have been saved.')).toBeNull();
});

it('gives no verdict on vaccines that did not load', async () => {
  await signInParent();
  await control.fault({ path: '/api/babybook/immunizations', status: 400 });
  openRoute('Tabbed');
  await screen.findByText('The vaccines could not be loaded.');
  expect(screen.queryByText('Overdue')).toBeNull();
});

it('prompts for the questions of a near visit, but for no expired ones, nor for another visit’s', async () => {
  const { girl, boy } = await signInParent();
  openRoute('Tabbed');
  await screen.findByText('Next Vaccine');
  await choose('Mia', 'Gabriel Reyes');
  await screen.findByText('Action Needed');

  await control.post(`/babybook/${boy.token}/questionnaire`, { expirydate: '2020-01-01' });
  await control.post(`/babybook/${boy.token}/questionnaire`, { pqeid: 'another' });
  act(() => selectBaby(girl.id));
  act(() => selectBaby(boy.id));
  await screen.findByText('Overdue');
  expect(screen.queryByText('Action Needed')).toBeNull();
});

it('frees the page and forgets a baby that has lost its book', async () => {
  const { girl } = await signInParent();
  await control.post(`/babybook/${girl.token}/admitted`, { admitted: false });
  const clock = installFakeClock();
  openRoute('Tabbed', { screen: 'Tabbed/Home', params: { onboarding: true } });
  await waitFor(() => expect(screen.queryByText("Mia's Baby Book")).toBeNull(), { interval: 1 });
  await clock.advance(5000);
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ onboarding: false });
  expect(store.getState().BabyBook.selectedBabyID).toBeNull();
  expect(screen.getByText(/introduce you to Gabriel's baby book/)).toBeTruthy();
});

it('asks for the babies again after a failure, and when Home is pulled down', async () => {
  const { boy } = await signInParent();
  store.dispatch(BabyBook.setWhitelistedTokens([]));
  await control.post(`/babybook/${boy.token}/admitted`, { admitted: false });
  await control.fault({ path: '/api/babybook/tokens', status: 500, times: 99 });
  openRoute('Tabbed');
  await screen.findByText(/error occurred when refreshing the list of profiles/, undefined, { timeout: 20_000 });
  await control.delete('/faults');
  act(() => openTab('Tabbed/Messages'));
  act(() => openTab('Tabbed/Home'));
  await screen.findByText("Mia's Baby Book");

  await control.post(`/babybook/${boy.token}/admitted`);
  await waitFor(async () => {
    await pullDown(screen.getByText('Consultations'));
    expect(store.getState().BabyBook.whitelistedTokens).toHaveProperty(boy.token);
  });
});

it('says that the measurements did not load, and asks again with the next look at Home', async () => {
  const { boy } = await signInParent();
  selectBaby(boy.id);
  store.dispatch(BabyBook.setSelectedPreview(BABYBOOK_PREVIEW_CHOICES.GROWTH));
  await control.fault({ path: '/api/babybook/growthdata', status: 500 });
  openRoute('Tabbed');
  await screen.findByText('The measurements could not be loaded.');
  act(() => openTab('Tabbed/Messages'));
  act(() => openTab('Tabbed/Home'));
  await screen.findByText(/ kg$/);
});
