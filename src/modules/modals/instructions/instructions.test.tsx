/*
 * Runs the guide modal inside the app: each test signs in, opens the route with a guide's key,
 * presses buttons by their accessible names, and then checks the open routes. The other evidence
 * is in the store, where a seen guide is a setting whose name starts with the screen name.
 * Requests to the sandbox can be made to fail or to wait, which lets a test observe a press while
 * an earlier one is still pending.
 */
import { setFlags } from '@test/flags';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { getOpenRouteNames } from '@test/openScreen';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';

import { ModalKeys, ScreenName } from './constants';

/** The settings that store which guides the patient has finished or skipped. */
const getSeenGuides = () => Object.keys(store.getState().System.settings).filter((name) => name.startsWith(ScreenName));
/**
 * Goes to some guides nested in `prescriptionDetails` and to others as flat route params, so the
 * same values must arrive in the same form at the feature.
 */
const labRequest = { token: 'record', uploadid: 'file' };

async function openGuide(params: object) {
  await signIn();
  openRoute(ScreenName, params);
  // Waits until the guide is rendered, because its buttons are missing before that and the tests
  // press them directly afterwards.
  await screen.findByRole('button', { name: 'Skip' });
}

it('shows the next and the previous page, and stores that the patient has finished the guide', async () => {
  await openGuide({ __modifierKey: ModalKeys.OrderPharmacy });
  expect(screen.getByRole('button', { name: 'Back' })).toBeDisabled();
  // The pages are 1, 2, 1, 2 and 3 in this order, so a single `Back` is covered and the loop ends
  // on the last page.
  for (const name of ['Next', 'Back', 'Next', 'Next']) await press(name);
  expect(screen.getByRole('img', { name: 'Page 3 of 3' })).toBeInTheDocument();
  // Reaching the last page doesn't count as finishing. The setting appears after the press on the
  // final button.
  expect(getSeenGuides()).toEqual([]);
  await press('Finish Tutorial');
  await waitForRoute('Pharmacy/PharmacyLanding');
  expect(getSeenGuides()).toEqual([`${ScreenName}.Order/Pharmacy`]);
});

it.each([
  [ModalKeys.CouponRedemption, { prescriptionDetails: labRequest }, 'FormScreen', { prescriptionDetails: labRequest }],
  [ModalKeys.HPThreeStep, {}, 'Flow__Selectors/ItemSelector', { dataType: 'LabTests' }],
  [ModalKeys.HomeService, { specialEntryPoints: ['covid'] }, 'FormScreen', { specialEntryPoints: ['covid'] }],
  [ModalKeys.HPExpress, labRequest, 'services/hpexpress/index', labRequest],
])('opens the feature when the patient skips the guide "%s"', async (key, guideParams, routeName, routeParams) => {
  setFlags({ app_vxpharmacyv35: false });
  await openGuide({ __modifierKey: key, ...guideParams });
  await press('Skip');
  await waitForRoute(routeName, routeParams);
  // The feature takes the place of the guide in the stack, so going back from it leads to `Start`
  // and not to the guide again.
  expect(getOpenRouteNames()).toEqual(['Start', routeName]);
  expect(getSeenGuides()).toContain(`${ScreenName}.${key}`);
});

it('opens the lab request after the guide "HP/TwoStep", and the consent above it', async () => {
  await openGuide({ __modifierKey: ModalKeys.HPTwoStep, ...labRequest });
  await press('Skip');
  await waitForRoute('Flow__TermsAndConditions/TermsAndConditions');
  // The consent is the top route, so the lab request is looked up by its position: index 0 is
  // `Start`, and index 1 is the screen below the consent.
  expect(navigationRef.getRootState()?.routes[1]).toMatchObject({
    name: 'BlankRequest__LabRequest',
    params: labRequest,
  });
});

it('returns to the previous screen after a guide with `viewOnly`', async () => {
  await openGuide({ __modifierKey: ModalKeys.HPTwoStep, viewOnly: true });
  // Taken before the presses, so that the comparison at the end shows what this guide added,
  // whatever was stored earlier.
  const previouslySeenGuides = getSeenGuides();
  await press('Next');
  await press('Finish Tutorial');
  await waitForRoute('Start');
  expect(getSeenGuides()).toEqual(previouslySeenGuides);
});

it('requests the prescription only once for a double press, and again after a failure', async () => {
  const path = '/api/medicine/account/prescriptionbreakdown/';
  await openGuide({ __modifierKey: ModalKeys.OrderPharmacy, prescriptionDetails: labRequest });
  // The delay keeps the first request pending while the second click of the double press arrives.
  // Without it, the request could finish between the clicks.
  await sandbox.addFault({ path, status: 404, delay: 200 });
  await userEvent.dblClick(screen.getByRole('button', { name: 'Skip' }));
  await screen.findByText('Failed to get prescription details');
  expect(await sandbox.getRequests(path)).toHaveLength(1);
  await press('Skip');
  // The sandbox counts both attempts: one from the double press and one from this press, which
  // shows that a failure unlocks the button again.
  await waitFor(async () => expect(await sandbox.getRequests(path)).toHaveLength(2));
  expect(getOpenRouteNames()).toEqual(['Start', ScreenName]);
});
