/*
 * Opens the consent screens from a small test screen and checks what the patient's choice leaves
 * behind: the params of the screen returned to, and the consents in the store. The second version
 * starts with nothing checked, the first with every agreement checked.
 */
import { useRoute } from '@react-navigation/native';
import { navigateTo, openScreen } from '@test/openScreen';
import { act, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { CONSENT_LINKS } from '@/modules/accounts/constants';

import { ScreenNames } from './routeNames';
import { consentRoutes } from './routes';

/**
 * Prints its params, and also stands in for the web viewer, so that no real page has to load.
 */
const TestScreen = () => <p>{JSON.stringify(useRoute().params)}</p>;
const routes = [
  { name: 'TestScreen', getComponent: () => TestScreen },
  { name: 'Flow__Viewers/Webview', getComponent: () => TestScreen },
  ...(consentRoutes.openToAll ?? []),
];

/**
 * Passes the current route as prevState, because the consent screen returns there. The
 * existingParam shows whether the earlier params survive the return.
 */
function openConsent(params: object, routeName: string = ScreenNames.ConsentAcknowledgeV2) {
  openScreen(routes, 'TestScreen', { existingParam: 1 });
  const prevState = navigationRef.getCurrentRoute();
  navigateTo(routeName, { prevState, ...params });
}

const findCheckboxes = () => screen.findAllByRole('checkbox');
const getAcceptButton = () => screen.getByRole('button', { name: 'Accept' });
const getCurrentRoute = () => navigationRef.getCurrentRoute();
const getConsents = () => store.getState().DoctorPatientsList.consents;

it('saves the consent and returns to the previous screen once all agreements are checked', async () => {
  openConsent({ for: 'OTPScreen', token: 'record' });
  for (const checkbox of await findCheckboxes()) {
    expect(getAcceptButton()).toBeDisabled();
    await userEvent.click(checkbox);
  }
  // Unchecking one agreement must disable the button again, not only the initial state.
  await userEvent.click((await findCheckboxes())[1] as HTMLElement);
  expect(getAcceptButton()).toBeDisabled();
  await userEvent.click((await findCheckboxes())[1] as HTMLElement);
  // A double click must have the same outcome as a single one.
  await userEvent.dblClick(getAcceptButton());

  const params = { existingParam: 1, token: 'record', viewType: 'consentAccepted' };
  expect(getCurrentRoute()).toMatchObject({ name: 'TestScreen', params });
  expect(getConsents()).toEqual({ record: expect.any(String) });
});

it('saves no consent if the patient goes back', async () => {
  openConsent({ for: 'Flow__Appointments/ApptConfirmationIntermediary', token: 'other' });
  await findCheckboxes();
  // Escape acts as the back key, which counts as a refusal.
  await userEvent.keyboard('{Escape}');

  const params = { token: 'other', viewType: 'consentDenied' };
  expect(getCurrentRoute()).toMatchObject({ name: 'TestScreen', params });
  expect(getConsents()).not.toHaveProperty('other');
});

// The link is part of an agreement's text, so pressing it could also toggle the checkbox.
it('opens the terms without checking the agreement', async () => {
  openConsent({});
  await userEvent.click(await screen.findByRole('link', { name: /Terms and Conditions/ }));

  const params = { title: 'Terms and Conditions', url: CONSENT_LINKS.VX__Terms };
  expect(getCurrentRoute()).toMatchObject({ name: 'Flow__Viewers/Webview', params });
  act(() => navigationRef.goBack());
  for (const checkbox of await findCheckboxes()) expect(checkbox).not.toBeChecked();
});

// The document for variro has no agreements, so nothing has to be checked and the button is
// enabled at once. An unknown name falls back to the telemedicine form with its three agreements.
it.each([
  ['variro', 0],
  ['unknown', 3],
])('shows the document "%s" with %i checked agreements in the first version', async (targConsent, agreementCount) => {
  openConsent({ targConsent }, ScreenNames.ConsentAcknowledge);
  await screen.findAllByText(/I consent to/);

  // Uses queryAll because getAll would throw in the case with no checkboxes.
  expect(screen.queryAllByRole('checkbox', { checked: true })).toHaveLength(agreementCount);
  expect(getAcceptButton()).toBeEnabled();
});
