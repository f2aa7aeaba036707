import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { verifyAndGetTokenDetails, verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

test('a profile is removed only after a yes, and stays when the server refuses', async () => {
  const { own } = (await signIn()).records;
  await verifyAndGetTokenDetailsBatched([{ ...own, verified: true }]);
  openRoute('DoctorProfile', { doctorID: store.getState().DoctorPatientsList.data[own.token]?.doctor });
  const remove = new RegExp(`Remove ${own.patient.firstname}`);
  const path = `/api/patient/account/token/${own.token}`;
  expect((await screen.findAllByText(/^Fee: ₱/)).length).toBeGreaterThan(0);

  await press(remove);
  await press('No');
  await control.fault({ path, method: 'DELETE', body: { result: -9 }, status: 200 });
  await press(remove);
  await press('Yes');
  await waitFor(async () => expect(await control.calls(path)).toHaveLength(1));

  await press(remove);
  await press('Yes');
  await waitFor(() => expect(store.getState().Account.details.validTokenObjectsByToken[own.token]).toBeUndefined());
  expect(screen.queryByRole('button', { name: remove })).toBeNull();
});

test('fees that the phone has known for long are renewed, and may be old until then', async () => {
  const { own } = (await signIn()).records;
  const details = await verifyAndGetTokenDetails({ ...own, verified: true });
  const known = ActionCreators.DoctorPatientsList.multipleToken__update({ [own.token]: details });
  store.dispatch({ ...known, lastUpdated: '2020-01-01T00:00:00.000Z' });
  await control.fault({ path: '/api/details', status: 500, times: 4 });
  openRoute('DoctorProfile', { doctorID: details.doctor?.id });

  expect(await screen.findByText('Warning: Data below may not be up to date')).toBeVisible();
  expect(screen.getAllByText(/^Fee: ₱/)[0]).toBeVisible();
  await waitFor(() => expect(screen.queryByText(/^Warning/)).toBeNull(), { timeout: 8000 });
});

test('an unknown doctor closes the screen', async () => {
  await signIn();
  openRoute('DoctorProfile', { doctorID: 'nobody' });
  await waitForRoute('Start');
});
