import { controlClock } from '@test/clock';
import { control } from '@test/control';
import { openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { selectBaby } from '../../babies/selection';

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
  await control.fault({ path: '/api/babybook/immunizations', status: 500 });
  openRoute('Tabbed');
  await screen.findByText('An unexpected error occurred when fetching immunization records.');
  expect(screen.getByText('View Schedule')).toBeTruthy();
  expect(screen.queryByText('Overdue')).toBeNull();
});

it('prompts for the questions of a near visit, but not for expired ones', async () => {
  const { girl, boy } = await signInParent();
  openRoute('Tabbed');
  await screen.findByText('Next Vaccine');
  await choose('Mia', 'Gabriel Reyes');
  await screen.findByText('Action Needed');

  await control.post(`/babybook/${boy.token}/questionnaire`, { expirydate: '2020-01-01' });
  act(() => selectBaby(girl.id));
  act(() => selectBaby(boy.id));
  await screen.findByText('Overdue');
  expect(screen.queryByText('Action Needed')).toBeNull();
});

it('frees the page and forgets a baby that has lost its book', async () => {
  const { girl } = await signInParent();
  await control.post(`/babybook/${girl.token}/admitted`, { admitted: false });
  const clock = controlClock();
  openRoute('Tabbed', { screen: 'Tabbed/Home', params: { onboarding: true } });
  await waitFor(() => expect(screen.queryByText("Mia's Baby Book")).toBeNull(), { interval: 1 });
  await clock.pass(5000);
  expect(navigationRef.getCurrentRoute()?.params).toMatchObject({ onboarding: false });
  expect(store.getState().BabyBook.selectedBabyID).toBeNull();
  expect(screen.getByText(/introduce you to Gabriel's baby book/)).toBeTruthy();
});
