import '@/components/widgets/sheets/Sheet';

import { installFakeClock } from '@test/clock';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getPhilippineToday } from '@/core/clock';
import { confirmLeaveAndNavigate } from '@/core/navigation/confirmLeave';
import { navigationRef } from '@/core/navigation/references';
import { StackActions } from '@/core/navigation/StackActions';
import { _post } from '@/core/requests/requests';
import { store } from '@/core/store/store';
import { toPhilippineDay } from '@/modules/healthRecords/babies/age';
import { selectBaby } from '@/modules/healthRecords/babies/selection';
import { BabyBookService } from '@/modules/healthRecords/service';
import { saveToAlbum } from '@/platform/files/saveFile';
import { SavePermissionDenied } from '@/platform/files/types';

jest.mock('@/platform/sharing/screenshot', () => ({ captureView: async () => 'data:image/png;base64,AAAA' }));
jest.mock('@/platform/files/saveFile', () => ({ saveToAlbum: jest.fn() }));

const chartsRoute = 'profile/growthcharts';
const parentMeasurementsPath = '/api/babybook/patient/growthdata';
const unexpectedError = /^An unexpected error occurred\./;

/**
 * Selects Gabriel and removes his measurements. If `measurement` is given, saves it as a parent's measurement on the
 * day on which he turned four months.
 */
async function selectBoy(measurement?: { height?: number; weight?: number }) {
  const { girl, boy } = await signInParent();
  const { token } = boy;
  await sandbox.post(`/babybook/${token}/clear`);
  const day = toPhilippineDay(boy.birthdate).add(4, 'month');
  if (measurement)
    await BabyBookService.setPatientGrowthData({ token, date: day.format('MM-DD-YYYY'), ...measurement });
  selectBaby(boy.id);
  const getStoredMeasurements = () => store.getState().BabyBook.patientGrowthData[token];
  return { girl, token, day, getStoredMeasurements };
}

it('saves a first weight, also after a failed request, and returns to the weight chart', async () => {
  const { getStoredMeasurements } = await selectBoy();
  openRoute(chartsRoute);
  await press('Add Measurements');
  await userEvent.type(await screen.findByLabelText('Weight (kg)'), '3.2');
  // When the user presses a notification, the app calls `confirmLeaveAndNavigate` before it opens another screen.
  act(() => confirmLeaveAndNavigate(() => navigationRef.goBack()));
  await press('Cancel');
  expect(screen.getByLabelText('Weight (kg)')).toHaveValue('3.2');
  expect(screen.getByRole('button', { name: 'Save' }).getAttribute('aria-disabled')).toBe('true');
  await press(/^Date of Measurement/);
  await press('Select');

  await sandbox.addFault({ path: parentMeasurementsPath, method: 'POST', status: 500 });
  await userEvent.click(screen.getByText('Save'));
  await screen.findByText(unexpectedError);
  await userEvent.click(screen.getByText('Save'));
  await waitForRoute(chartsRoute, { type: 'weight' });
  await screen.findByText('Weight may need attention.');
  const midnight = getPhilippineToday().subtract(8, 'hour').toISOString();
  expect(getStoredMeasurements()).toEqual([{ date: midnight, weight: 3.2 }]);

  await userEvent.click(screen.getByRole('tab', { name: 'Height', hidden: true }));
  await screen.findByText(/^You're almost there! Add Gabriel's height or request an update to start charting his/);
});

it('keeps the other parent’s change when it edits a measurement, confirms before discarding, and deletes it', async () => {
  const { getStoredMeasurements, token, day } = await selectBoy({ height: 0.639, weight: 7 });
  openRoute('profile/growthhistory', { chartType: 'weight' });
  await press(/^7 kg/);
  await userEvent.clear(await screen.findByDisplayValue('63.9'));
  await userEvent.keyboard('{Escape}');
  await press('Cancel');
  await userEvent.type(screen.getByLabelText('Height (cm)'), '66');
  const date = day.format('MM-DD-YYYY');
  const changeByOtherParent = { token, date, originaldate: date, height: 0.639, weight: 7.2 };
  await _post('/babybook/patient/growthdata', undefined, changeByOtherParent);
  await userEvent.dblClick(await screen.findByRole('button', { name: 'Save' }));
  await waitForRoute('profile/growthhistory', { chartType: 'height' });

  // The 85th percentile of boys at four months starts exactly at this height.
  await press(/^66 cm ?85th percentile.* • 4 months$/);
  expect(getStoredMeasurements()).toMatchObject([{ height: 0.66, weight: 7.2 }]);
  await press('Delete');
  await screen.findByText('Delete entry?');
  await userEvent.click(screen.getAllByText('Delete').at(-1) as HTMLElement);
  await waitFor(() => expect(getStoredMeasurements()).toEqual([]));
});

it('confirms before replacing the weight of a day, and saves before a notification closes the form', async () => {
  const { token, getStoredMeasurements } = await selectBoy();
  const today = getPhilippineToday();
  await BabyBookService.setPatientGrowthData({ token, date: today.format('MM-DD-YYYY'), height: 0.64, weight: 7 });
  openRoute(chartsRoute);
  await press('ADD');
  await userEvent.type(await screen.findByLabelText('Weight (kg)'), '7.4');
  await press(/^Date of Measurement/);
  await press('Select');
  await userEvent.click(screen.getByText('Save'));
  await screen.findByText(`${today.format('MMM D, YYYY')} already has a weight of 7 kg.`);
  expect(getStoredMeasurements()).toMatchObject([{ weight: 7 }]);

  await sandbox.addFault({ path: parentMeasurementsPath, method: 'POST', delay: 1000 });
  await press('Replace');
  act(() => confirmLeaveAndNavigate(() => navigationRef.dispatch(StackActions.popToTop())));
  await waitForRoute('profile/growthdatainput');
  await waitForRoute('Start');
  expect(getStoredMeasurements()).toMatchObject([{ height: 0.64, weight: 7.4 }]);
  expect(screen.queryByText('Discard changes?')).toBeNull();
});

it('says that the doctor has no measurements only after they have been loaded', async () => {
  await selectBoy();
  await sandbox.addFault({ path: '/api/babybook/growthdata', status: 500 });
  openRoute(chartsRoute);
  await screen.findByText('The measurements could not be loaded.');
  await press('ADD');
  await waitForRoute('profile/growthdatainput');
  await userEvent.keyboard('{Escape}');
  await screen.findByText(/^Your doctor hasn't logged any growth data yet/);
});

it.each([
  [chartsRoute, 'The latest measurements could not be loaded.', /is within expected range/, /may need attention/],
  ['profile/dashboard', 'May not be up to date', /^Normal$/, /^Monitor$/],
])(
  '%s does not rate the growth without the doctor’s latest measurements',
  async (route, error, oldRating, newRating) => {
    const { getStoredMeasurements, token } = await selectBoy({ height: 0.639, weight: 7 });
    await BabyBookService.getGrowthMeasurementsData(token);
    await sandbox.post(`/babybook/${token}/measurements`, { weight: 4.1 });
    await sandbox.addFault({ path: '/api/babybook/growthdata', status: 500, times: 99 });
    installFakeClock();
    openRoute(route, { type: 'weight' });
    await screen.findByText(error);
    await waitFor(() => expect(getStoredMeasurements()).toHaveLength(1));
    expect(screen.queryByText(oldRating)).toBeNull();
    await sandbox.delete('/faults');
    await screen.findByText(newRating);
  },
);

it('closes the form when another baby is selected', async () => {
  const { girl } = await selectBoy({ height: 0.639 });
  openRoute(chartsRoute);
  await press(/^63\.9 cm/);
  await waitForRoute('profile/growthdatainput');
  act(() => selectBaby(girl.id));
  await waitForRoute(chartsRoute);
  await screen.findByText("Mia's Height");
  expect(screen.queryByText('63.9 cm')).toBeNull();
});

it('shows the height and weight that the doctor has measured on a day, without editing', async () => {
  const { token, day } = await selectBoy();
  await sandbox.post(`/babybook/${token}/measurements`, { day: day.format('YYYY-MM-DD'), height: 0.64, weight: 7.456 });
  openRoute(chartsRoute);
  await press(/^64 cm/);
  await screen.findByText('Record Locked');
  screen.getByText('7.46 kg');
  screen.getByText(day.format('MMM D, YYYY'));
  expect(screen.queryByText(/Nudge your doctor/)).toBeNull();
});

it('asks the doctor for measurements only once', async () => {
  await selectBoy({ height: 0.639 });
  openRoute(chartsRoute);
  const requestLink = await screen.findByRole('link', { name: 'Request Records From Doctor' });
  await sandbox.addFault({ path: '/api/babybook/patient/requestdata', status: 500 });
  await userEvent.click(requestLink);
  await screen.findByText(unexpectedError);
  await userEvent.click(requestLink);
  await screen.findByText('Request Sent!');
  await press('Close');
  expect(screen.queryByText(/Nudge your doctor/)).toBeNull();

  await userEvent.click(await screen.findByRole('tab', { name: 'Weight' }));
  await screen.findByText(/Add Gabriel's weight to start/);
  expect(screen.getByRole('button', { name: 'Request From Doctor' }).getAttribute('aria-disabled')).toBe('true');
});

it.each([
  ['Save', 'Please accept storage permissions.'],
  ['Share', 'An unexpected error occurred when trying to share your screenshot.'],
])('shows an error if "%s" fails for the picture of the chart', async (button, message) => {
  jest.mocked(saveToAlbum).mockRejectedValue(new SavePermissionDenied());
  await selectBoy({ height: 0.639 });
  openRoute(chartsRoute);
  await press('Share');
  await screen.findByText('63.90 cm');
  await userEvent.click(screen.getAllByText(button).at(-1) as HTMLElement);
  await screen.findByText(message);
});
