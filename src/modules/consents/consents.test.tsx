import { useRoute } from '@react-navigation/native';
import { navigateTo, openScreen } from '@test/openScreen';
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { CONSENT_LINKS } from '@/modules/accounts/constants';

import { ScreenNames } from './routeNames';
import { consentRoutes } from './routes';

const Asking = () => <p>{JSON.stringify(useRoute().params)}</p>;
const routes = [
  { name: 'Asking', getComponent: () => Asking },
  { name: 'Flow__Viewers/Webview', getComponent: () => Asking },
  ...(consentRoutes.openToAll ?? []),
];

function ask(params: object, name: string = ScreenNames.ConsentAcknowledgeV2) {
  openScreen(routes, 'Asking', { kept: 1 });
  const prevState = navigationRef.getCurrentRoute();
  navigateTo(name, { prevState, ...params });
}

const boxes = () => screen.findAllByRole('checkbox');
const accept = () => screen.getByRole('button', { name: 'Accept' });
const route = () => navigationRef.getCurrentRoute();
const consents = () => store.getState().DoctorPatientsList.consents;

it('takes a consent once everything is agreed to, and tells the screen that asked', async () => {
  ask({ for: 'OTPScreen', token: 'record' });
  for (const box of await boxes()) {
    expect(accept()).toBeDisabled();
    await userEvent.click(box);
  }
  await userEvent.click((await boxes())[1] as HTMLElement);
  expect(accept()).toBeDisabled();
  await userEvent.click((await boxes())[1] as HTMLElement);
  await userEvent.dblClick(accept());

  expect(route()).toMatchObject({ name: 'Asking', params: { kept: 1, token: 'record', viewType: 'consentAccepted' } });
  expect(consents()).toEqual({ record: expect.any(String) });
});

it('takes no consent from somebody who goes back', async () => {
  ask({ for: 'Flow__Appointments/ApptConfirmationIntermediary', token: 'other' });
  await boxes();
  await userEvent.keyboard('{Escape}');

  expect(route()).toMatchObject({ name: 'Asking', params: { token: 'other', viewType: 'consentDenied' } });
  expect(consents()).not.toHaveProperty('other');
});

it('opens the terms without ticking them', async () => {
  ask({});
  await userEvent.click(await screen.findByRole('link', { name: /Terms and Conditions/ }));

  const page = { title: 'Terms and Conditions', url: CONSENT_LINKS.VX__Terms };
  expect(route()).toMatchObject({ name: 'Flow__Viewers/Webview', params: page });
  act(() => navigationRef.goBack());
  for (const box of await boxes()) expect(box).not.toBeChecked();
});

it.each([
  ['variro', 0],
  ['unknown', 3],
])('the first version shows the document "%s" with %i agreements, ready to be accepted', async (targConsent, count) => {
  ask({ targConsent }, ScreenNames.ConsentAcknowledge);
  await screen.findAllByText(/I consent to/);

  expect(screen.queryAllByRole('checkbox', { checked: true })).toHaveLength(count);
  expect(accept()).toBeEnabled();
});
