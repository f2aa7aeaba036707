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
const submitting = { dataType, showPrimary: true, primaryText: 'Submit', __sourceRequest: 'tnc' };

async function open(params: object) {
  await signIn();
  openRoute('Start');
  await goTo(source, { prevState: navigationRef.getCurrentRoute(), ...params });
}
const ticks = async () => (await screen.findAllByRole('checkbox')).map((box) => box.getAttribute('aria-checked'));

it('agrees by its button only when all that is required is ticked', async () => {
  await open({ ...submitting, agreements: [{ value: false }], extraScreenParams: { fieldName: 'consent', value: 1 } });
  await press('Submit');
  expect(await screen.findByText('Accept the data privacy agreement below to continue.')).toBeInTheDocument();
  await userEvent.click(await screen.findByRole('checkbox'));
  await press('Submit');
  await waitForRoute('Start', {
    tnc: { fieldName: 'consent', dataType, source, value: [{ optional: false, value: true }] },
  });
});

it.each([
  ['the arrow', () => press('Back')],
  ['the back key', () => fireEvent.keyUp(document.body, { key: 'Escape' })],
])('declines when somebody leaves a ticked box by %s instead of submitting', async (_, leave) => {
  await open(submitting);
  expect(await ticks()).toEqual(['true']);
  await leave();
  await waitForRoute('Start', { tnc: { value: [{ optional: false, value: false }] } });
});

it('answers the ticks as they stand where there is no button, and leads to the pages of its footer', async () => {
  await open({ dataType: 'saxendaWeighNow', agreements: [{ value: false }] });
  expect(await ticks()).toEqual(['false', 'true']);
  expect(screen.getAllByRole('listitem')).toHaveLength(5);
  await userEvent.click(screen.getByRole('link', { name: 'Privacy Policy' }));
  await waitForRoute('Flow__Viewers/Webview', { url: `${settings.productionURL}privacy-policy/` });
  await press('Back');
  await press('Back');
  await waitForRoute('Start', { source, value: [{ value: false }, { value: true }] });
});

it.each(Object.keys(TNCDataTypes))('shows "%s" without letting a viewer change it', async (shown) => {
  await open({ dataType: shown, viewOnly: true });
  for (const box of await screen.findAllByRole('checkbox')) fireEvent.click(box);
  expect(await ticks()).not.toContain('false');
});

it('closes for terms that it does not know', async () => {
  await signIn();
  openRoute(source, { dataType: 'constructor' });
  await waitForRoute('Start');
});
