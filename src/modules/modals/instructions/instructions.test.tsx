import { control } from '@test/control';
import { setFlags } from '@test/flags';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { openRouteNames } from '@test/openScreen';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { ModalKeys, ScreenName } from './constants';

const seen = () => Object.keys(store.getState().System.settings).filter((name) => name.startsWith(ScreenName));
const request = { token: 'record', uploadid: 'file' };

async function open(params: object) {
  await signIn();
  openRoute(ScreenName, params);
  await screen.findByRole('button', { name: 'Skip' });
}

it('pages back and forth, and remembers a guide only once it is finished', async () => {
  await open({ __modifierKey: ModalKeys.OrderPharmacy });
  expect(screen.getByRole('button', { name: 'Back' })).toBeDisabled();
  for (const name of ['Next', 'Back', 'Next', 'Next']) await press(name);
  expect(screen.getByRole('img', { name: 'Page 3 of 3' })).toBeInTheDocument();
  expect(seen()).toEqual([]);
  await press('Finish Tutorial');
  await waitForRoute('Pharmacy/PharmacyLanding');
  expect(seen()).toEqual([`${ScreenName}.Order/Pharmacy`]);
});

it.each([
  [ModalKeys.CouponRedemption, { prescriptionDetails: request }, 'FormScreen', { prescriptionDetails: request }],
  [ModalKeys.HPThreeStep, {}, 'Flow__Selectors/ItemSelector', { dataType: 'LabTests' }],
  [ModalKeys.HomeService, { specialEntryPoints: ['covid'] }, 'FormScreen', { specialEntryPoints: ['covid'] }],
  [ModalKeys.HPExpress, request, 'services/hpexpress/index', request],
])('leads on from a skipped "%s"', async (key, params, name, given) => {
  setFlags({ app_vxpharmacyv35: false });
  await open({ __modifierKey: key, ...params });
  await press('Skip');
  await waitForRoute(name, given);
  expect(openRouteNames()).toEqual(['Start', name]);
  expect(seen()).toContain(`${ScreenName}.${key}`);
});

it('leads from the skipped two steps to the lab request, which asks for consent at once', async () => {
  await open({ __modifierKey: ModalKeys.HPTwoStep, ...request });
  await press('Skip');
  await waitForRoute('Flow__TermsAndConditions/TermsAndConditions');
  expect(navigationRef.getRootState()?.routes[1]).toMatchObject({ name: 'BlankRequest__LabRequest', params: request });
});

it('only leaves a guide that is viewed', async () => {
  await open({ __modifierKey: ModalKeys.HPTwoStep, viewOnly: true });
  const before = seen();
  await press('Next');
  await press('Finish Tutorial');
  await waitForRoute('Start');
  expect(seen()).toEqual(before);
});

it('fills the basket once for two presses, and again after a failure', async () => {
  const path = '/api/medicine/account/prescriptionbreakdown/';
  await open({ __modifierKey: ModalKeys.OrderPharmacy, prescriptionDetails: request });
  await control.fault({ path, status: 404, delay: 200 });
  await userEvent.dblClick(screen.getByRole('button', { name: 'Skip' }));
  await screen.findByText('Failed to get prescription details');
  expect(await control.calls(path)).toHaveLength(1);
  await press('Skip');
  await waitFor(async () => expect(await control.calls(path)).toHaveLength(2));
  expect(openRouteNames()).toEqual(['Start', ScreenName]);
});
