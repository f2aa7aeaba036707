import { control } from '@test/control';
import { showsRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';

import { store } from '@/core/store/store';
import { verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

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

test('an unknown doctor closes the screen', async () => {
  await signIn();
  openRoute('DoctorProfile', { doctorID: 'nobody' });
  await showsRoute('Start');
});
