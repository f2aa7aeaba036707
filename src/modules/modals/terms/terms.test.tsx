import { goTo, waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { fireEvent, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { settings } from '@/core/config';
import { navigationRef } from '@/core/navigation/references';

import { ScreenNames, TNCDataTypes } from './constants';

const source = ScreenNames.TermsAndConditions;
const dataType = 'dataPolicyHPExpress';
const paramsWithButton = { dataType, showPrimary: true, primaryText: 'Submit', __sourceRequest: 'tnc' };

async function openTerms(params: object) {
  await signIn();
  openRoute('Start');
  await goTo(source, { prevState: navigationRef.getCurrentRoute(), ...params });
}

/** Returns "true" or "false" for each checkbox. */
async function getCheckedStates() {
  const checkboxes = await screen.findAllByRole('checkbox');
  return checkboxes.map((checkbox) => checkbox.getAttribute('aria-checked'));
}

it('returns the agreement only if all required checkboxes are checked', async () => {
  await openTerms({
    ...paramsWithButton,
    agreements: [{ value: false }],
    extraScreenParams: { fieldName: 'consent', value: 1 },
  });
  await press('Submit');
  expect(await screen.findByText('Accept the data privacy agreement below to continue.')).toBeInTheDocument();
  await userEvent.click(await screen.findByRole('checkbox'));
  await press('Submit');
  await waitForRoute('Start', {
    tnc: { fieldName: 'consent', dataType, source, value: [{ optional: false, value: true }] },
  });
});

it.each([
  ['the back button', () => press('Back')],
  ['the back key', () => fireEvent.keyUp(document.body, { key: 'Escape' })],
])(
  'declines if the patient leaves with %s instead of submitting, although the checkbox is checked',
  async (_, leave) => {
    await openTerms(paramsWithButton);
    expect(await getCheckedStates()).toEqual(['true']);
    await leave();
    await waitForRoute('Start', { tnc: { value: [{ optional: false, value: false }] } });
  },
);

it('returns the checkboxes as they are if there is no button, and opens the links of the footer', async () => {
  await openTerms({ dataType: 'saxendaWeighNow', agreements: [{ value: false }] });
  expect(await getCheckedStates()).toEqual(['false', 'true']);
  expect(screen.getAllByRole('listitem')).toHaveLength(5);
  await userEvent.click(screen.getByRole('link', { name: 'Privacy Policy' }));
  await waitForRoute('Flow__Viewers/Webview', { url: `${settings.productionURL}privacy-policy/` });
  await press('Back');
  await press('Back');
  await waitForRoute('Start', { source, value: [{ value: false }, { value: true }] });
});

it.each(Object.keys(TNCDataTypes))(
  'doesn’t let the patient change the checkboxes of "%s" with `viewOnly`',
  async (viewedType) => {
    await openTerms({ dataType: viewedType, viewOnly: true });
    for (const checkbox of await screen.findAllByRole('checkbox')) fireEvent.click(checkbox);
    expect(await getCheckedStates()).not.toContain('false');
  },
);

it('closes for an unknown type of terms', async () => {
  await signIn();
  openRoute(source, { dataType: 'constructor' });
  await waitForRoute('Start');
});
