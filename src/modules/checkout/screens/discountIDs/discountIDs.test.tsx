/*
 * Takes the discount ID screens from the checkout to the form and back, with failures injected
 * through `sandbox`. The tests drive the visible controls, but upload pictures directly and hand
 * them to the form as the camera screen's result. What was saved is then read back with
 * `fetchIDSets`, so a correct screen alone isn't enough to pass.
 */
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press, pressWhenEnabled } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { navigationRef } from '@/core/navigation/references';
import { store } from '@/core/store/store';
import { UploadFile } from '@/modules/files/cloud/UploadFile';
import { Pharmacy } from '@/modules/orders/basket/actions';
import { getRequiredPictureTypes } from '@/modules/pharmacy/discountIDs/idSets';
import { addID, addIDSet, createProfile, getAllIDSets } from '@/modules/profiles/service';
import { type ReturnTarget, returnSelectorResult } from '@/modules/selectors/returnSelectorResult';

jest.mock('@/platform/pictures/Viewfinder');

const photo = { uri: 'data:image/jpeg;base64,/9j/4A==', name: 'id.jpg', type: 'image/jpeg' };
const uploadPicture = (idtype: string) => UploadFile.id(photo, undefined, { extraFormData: { idtype } });

/** Returns the name, the type and the types of the pictures of each saved discount ID. */
async function fetchIDSets() {
  // Fetching also updates the store, so `act` lets mounted screens render the result before the
  // test goes on.
  const idSets = await act(getAllIDSets);
  return idSets.map(({ name, idtype, ids }) => [name, idtype, ...ids.map(({ itemtype }) => itemtype)]);
}

/**
 * Expects the name to be filled in already. Stops before the final press on 'Attach', so that a
 * test can inject a fault first.
 */
async function fillInSeniorID() {
  await userEvent.click(await screen.findByRole('radio', { name: 'Senior Citizen ID' }));
  // Without a picture, the form is not submitted.
  await press('Attach');
  await press(/Upload ID Front/);
  await waitForRoute('Flow__Selectors/CameraRoll');
  const mediaPayload = await act(() => uploadPicture('idfront'));
  // The camera screen is the current route now, and its parameters tell where the result must go.
  const request = navigationRef.getCurrentRoute()?.params as ReturnTarget;
  act(() => void returnSelectorResult(request, 'Flow__Selectors/CameraRoll', { mediaPayload }));
  await screen.findByText('Picture of ID Front');
}

beforeEach(async () => {
  // Keeps cards and selections of the previous test from leaking into the next one.
  store.dispatch({ type: 'system/reset' });
  await signIn();
});

it('creates a profile with the first discount ID, and retries failed requests automatically', async () => {
  openRoute('Pharmacy/CheckoutInfo');
  await sandbox.addFault({ path: '/api/profile/create', status: 503 });
  await pressWhenEnabled(/IDs & Booklets/);
  // The longer time limit leaves room for the automatic retry after the failed creation of the
  // profile.
  await userEvent.type(await screen.findByPlaceholderText('Name on ID', {}, { timeout: 10_000 }), 'Lola');
  await fillInSeniorID();
  await sandbox.addFault({ path: '/api/profile/', method: 'PUT', status: 500 });
  await press('Attach');
  // The form opened straight from the checkout, so saving leads back there without a stop at the
  // list.
  await screen.findByText('1 SC ID', {}, { timeout: 10_000 });
  expect(await fetchIDSets()).toEqual([['Lola', 'sc', 'idfront']]);
});

it('lets the patient complete an ID without pictures before it can be selected', async () => {
  const { profileid } = await createProfile({ tokens: [] });
  await sandbox.addFault({ path: '/api/profile/', method: 'POST', status: 'lost' });
  const { _id: idsetid } = await addIDSet(profileid, { name: 'Lola', idtype: 'sc' });
  // Makes the card part of the checkout while its pictures are still missing.
  store.dispatch(Pharmacy.setCheckoutCache({ ids: [{ profileid, idsetid }] }));
  openRoute('Pharmacy/CheckoutInfo');
  await pressWhenEnabled(/IDs & Booklets/);
  await screen.findByText(/Some photos are missing/);
  expect(screen.getByRole('checkbox', { name: /Lola/ })).toHaveAttribute('aria-disabled', 'true');
  await press(/^Edit/);
  await fillInSeniorID();
  // The ID stays selected although the app can't fetch whether it is complete.
  await sandbox.addFault({ path: '/api/profile/idset', status: 500, times: 2 });
  await press('Attach');
  await press('Attach Selected ID (1)');
  await screen.findByText('1 SC ID');
  // Removes faults that are left over, as they could make the fetch below fail.
  await sandbox.delete('/faults');
  expect(await fetchIDSets()).toEqual([['Lola', 'sc', 'idfront']]);
});

it('changes the type of an ID after a failed attempt, and deselects a removed ID', async () => {
  const { profileid } = await createProfile({ tokens: [] });
  const { _id: idsetid } = await addIDSet(profileid, { name: 'Lolo', idtype: 'pwd' });
  // Completes the PWD card first, so that changing its type has saved pictures to delete.
  for (const itemtype of getRequiredPictureTypes('pwd'))
    await addID({ profileid, idsetid, itemtype, docid: (await uploadPicture(itemtype)).docid ?? '' });
  openRoute('Pharmacy/CheckoutInfo');
  await pressWhenEnabled(/IDs & Booklets/);
  await press(/^Edit/);
  await fillInSeniorID();
  // Unlike the 500 and 503 in the first test, a 400 isn't retried automatically, so the patient
  // sees an error.
  await sandbox.addFault({ path: '/api/profile/', method: 'DELETE', status: 400 });
  await press('Attach');
  await screen.findByText('An error occurred when saving your ID.');
  // The second attempt must finish what the first one left open, without keeping a picture of the
  // old type.
  await press('Attach');
  await press('Attach Selected ID (1)');
  expect(await fetchIDSets()).toEqual([['Lolo', 'sc', 'idfront']]);

  await pressWhenEnabled(/1 SC ID/);
  await press(/^Edit/);
  await sandbox.addFault({ path: '/api/profile/', method: 'DELETE', status: 400 });
  await press('Remove this ID');
  await screen.findByText('An error occurred when removing your ID.');
  await sandbox.addFault({ path: '/api/profile/', method: 'DELETE', status: 'lost' });
  await press('Remove this ID');
  // The button reads 'Save' instead of 'Attach Selected ID (1)' once the removed card has left the
  // selection.
  await screen.findByRole('button', { name: 'Save' });
  // The checkout drops the card without a press on 'Save', though perhaps a little later, hence
  // the wait.
  await waitFor(() => expect(store.getState().Pharmacy.checkout.ids).toEqual([]));
});
