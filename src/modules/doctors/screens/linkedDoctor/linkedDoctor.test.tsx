import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { screen, waitFor } from '@testing-library/react';

import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { verifyAndGetTokenDetails, verifyAndGetTokenDetailsBatched } from '@/modules/queueTokens/service';

test('a profile is only removed after a confirmation, and stays if the back end rejects the removal', async () => {
  const { own: patientRecord } = (await signIn()).records;
  const { token, patient } = patientRecord;
  await verifyAndGetTokenDetailsBatched([{ ...patientRecord, verified: true }]);
  openRoute('DoctorProfile', { doctorID: store.getState().DoctorPatientsList.data[token]?.doctor });
  const removeButton = new RegExp(`Remove ${patient.firstname}`);
  const removalPath = `/api/patient/account/token/${token}`;
  expect((await screen.findAllByText(/^Fee: ₱/)).length).toBeGreaterThan(0);

  await press(removeButton);
  await press('No');
  await sandbox.addFault({ path: removalPath, method: 'DELETE', body: { result: -9 }, status: 200 });
  await press(removeButton);
  await press('Yes');
  await waitFor(async () => expect(await sandbox.getRequests(removalPath)).toHaveLength(1));

  await press(removeButton);
  await press('Yes');
  await waitFor(() => expect(store.getState().Account.details.validTokenObjectsByToken[token]).toBeUndefined());
  expect(screen.queryByRole('button', { name: removeButton })).toBeNull();
});

test('old fees are fetched again. Until that succeeds, a warning says that they may be outdated', async () => {
  const { own: patientRecord } = (await signIn()).records;
  const details = await verifyAndGetTokenDetails({ ...patientRecord, verified: true });
  const updateAction = ActionCreators.DoctorPatientsList.multipleToken__update({ [patientRecord.token]: details });
  store.dispatch({ ...updateAction, lastUpdated: '2020-01-01T00:00:00.000Z' });
  await sandbox.addFault({ path: '/api/details', status: 500, times: 4 });
  openRoute('DoctorProfile', { doctorID: details.doctor?.id });

  expect(await screen.findByText('Warning: Data below may not be up to date')).toBeVisible();
  expect(screen.getAllByText(/^Fee: ₱/)[0]).toBeVisible();
  await waitFor(() => expect(screen.queryByText(/^Warning/)).toBeNull(), { timeout: 8000 });
});

test('the screen closes if the store does not contain the doctor', async () => {
  await signIn();
  openRoute('DoctorProfile', { doctorID: 'nobody' });
  await waitForRoute('Start');
});
