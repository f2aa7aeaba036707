import '@/components/widgets/sheets/Sheet';

import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openRoute } from '@test/openRoute';
import { signInParent } from '@test/parent';
import { press } from '@test/press';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import { getPhilippineToday } from '@/core/clock';
import { leaveAfterConfirm } from '@/core/navigation/confirmLeave';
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

const charts = 'profile/growthcharts';
const entries = '/api/babybook/patient/growthdata';
const failed = /^An unexpected error occurred\./;

/** Gabriel with nothing but, if given, one entry from home on the day on which he turned four months. */
async function boyWith(measures?: { height?: number; weight?: number }) {
  const { girl, boy } = await signInParent();
  const { token } = boy;
  await control.post(`/babybook/${token}/clear`);
  const day = toPhilippineDay(boy.birthdate).add(4, 'month');
  if (measures) await BabyBookService.setPatientGrowthData({ token, date: day.format('MM-DD-YYYY'), ...measures });
  selectBaby(boy.id);
  return { girl, token, day, stored: () => store.getState().BabyBook.patientGrowthData[token] };
}

it('takes a first weight, after a failure too, and returns to its chart', async () => {
  const { stored } = await boyWith();
  openRoute(charts);
  await press('Add Measurements');
  await userEvent.type(await screen.findByLabelText('Weight (kg)'), '3.2');
  // As a pressed notification does.
  act(() => leaveAfterConfirm(() => navigationRef.goBack()));
  await press('Cancel');
  expect(screen.getByLabelText('Weight (kg)')).toHaveValue('3.2');
  expect(screen.getByRole('button', { name: 'Save' }).getAttribute('aria-disabled')).toBe('true');
  await press(/^Date of Measurement/);
  await press('Select');

  await control.fault({ path: entries, method: 'POST', status: 500 });
  await userEvent.click(screen.getByText('Save'));
  await screen.findByText(failed);
  await userEvent.click(screen.getByText('Save'));
  await waitForRoute(charts, { type: 'weight' });
  await screen.findByText('Weight may need attention.');
  expect(stored()).toEqual([{ date: getPhilippineToday().subtract(8, 'hour').toISOString(), weight: 3.2 }]);

  await userEvent.click(screen.getByRole('tab', { name: 'Height', hidden: true }));
  await screen.findByText(/^You're almost there! Add Gabriel's height or request an update to start charting his/);
});

it('edits an entry from the history beside the other parent, asks before dropping a change, and deletes it', async () => {
  const { stored, token, day } = await boyWith({ height: 0.639, weight: 7 });
  openRoute('profile/growthhistory', { chartType: 'weight' });
  await press(/^7 kg/);
  await userEvent.clear(await screen.findByDisplayValue('63.9'));
  await userEvent.keyboard('{Escape}');
  await press('Cancel');
  await userEvent.type(screen.getByLabelText('Height (cm)'), '66');
  const date = day.format('MM-DD-YYYY');
  await _post('/babybook/patient/growthdata', undefined, {
    token,
    date,
    originaldate: date,
    height: 0.639,
    weight: 7.2,
  });
  await userEvent.dblClick(await screen.findByRole('button', { name: 'Save' }));
  await waitForRoute('profile/growthhistory', { chartType: 'height' });

  // Just where the boys' 85th percentile of four months begins.
  await press(/^66 cm ?85th percentile.* • 4 months$/);
  expect(stored()).toMatchObject([{ height: 0.66, weight: 7.2 }]);
  await press('Delete');
  await screen.findByText('Delete entry?');
  await userEvent.click(screen.getAllByText('Delete').at(-1) as HTMLElement);
  await waitFor(() => expect(stored()).toEqual([]));
});

it('asks before it replaces the weight of a day, and a notification waits until that is saved', async () => {
  const { token, stored } = await boyWith();
  const today = getPhilippineToday();
  await BabyBookService.setPatientGrowthData({ token, date: today.format('MM-DD-YYYY'), height: 0.64, weight: 7 });
  openRoute(charts);
  await press('ADD');
  await userEvent.type(await screen.findByLabelText('Weight (kg)'), '7.4');
  await press(/^Date of Measurement/);
  await press('Select');
  await userEvent.click(screen.getByText('Save'));
  await screen.findByText(`${today.format('MMM D, YYYY')} already has a weight of 7 kg.`);
  expect(stored()).toMatchObject([{ weight: 7 }]);

  await control.fault({ path: entries, method: 'POST', delay: 1000 });
  await press('Replace');
  act(() => leaveAfterConfirm(() => navigationRef.dispatch(StackActions.popToTop())));
  await waitForRoute('profile/growthdatainput');
  await waitForRoute('Start');
  expect(stored()).toMatchObject([{ height: 0.64, weight: 7.4 }]);
  expect(screen.queryByText('Discard changes?')).toBeNull();
});

it('says that the doctor has logged nothing only when that was the answer', async () => {
  await boyWith();
  await control.fault({ path: '/api/babybook/growthdata', status: 500 });
  openRoute(charts);
  await screen.findByText('The measurements could not be loaded.');
  await press('ADD');
  await waitForRoute('profile/growthdatainput');
  await userEvent.keyboard('{Escape}');
  await screen.findByText(/^Your doctor hasn't logged any growth data yet/);
});

it.each([
  [charts, 'The latest measurements could not be loaded.', /is within expected range/, /may need attention/],
  ['profile/dashboard', 'May not be up to date', /^Normal$/, /^Monitor$/],
])('%s gives no verdict without the doctor’s newest entries', async (route, words, verdict, warning) => {
  const { stored, token } = await boyWith({ height: 0.639, weight: 7 });
  await BabyBookService.getGrowthMeasurementsData(token);
  await control.post(`/babybook/${token}/measurements`, { weight: 4.1 });
  await control.fault({ path: '/api/babybook/growthdata', status: 500, times: 99 });
  installFakeClock();
  openRoute(route, { type: 'weight' });
  await screen.findByText(words);
  await waitFor(() => expect(stored()).toHaveLength(1));
  expect(screen.queryByText(verdict)).toBeNull();
  await control.delete('/faults');
  await screen.findByText(warning);
});

it('closes an entry when another baby is chosen', async () => {
  const { girl } = await boyWith({ height: 0.639 });
  openRoute(charts);
  await press(/^63\.9 cm/);
  await waitForRoute('profile/growthdatainput');
  act(() => selectBaby(girl.id));
  await waitForRoute(charts);
  await screen.findByText("Mia's Height");
  expect(screen.queryByText('63.9 cm')).toBeNull();
});

it('shows a doctor’s record with both measures of that day, locked', async () => {
  const { token, day } = await boyWith();
  await control.post(`/babybook/${token}/measurements`, { day: day.format('YYYY-MM-DD'), height: 0.64, weight: 7.456 });
  openRoute(charts);
  await press(/^64 cm/);
  await screen.findByText('Record Locked');
  screen.getByText('7.46 kg');
  screen.getByText(day.format('MMM D, YYYY'));
  expect(screen.queryByText(/Nudge your doctor/)).toBeNull();
});

it('asks the doctor for records, and then no more', async () => {
  await boyWith({ height: 0.639 });
  openRoute(charts);
  const link = await screen.findByRole('link', { name: 'Request Records From Doctor' });
  await control.fault({ path: '/api/babybook/patient/requestdata', status: 500 });
  await userEvent.click(link);
  await screen.findByText(failed);
  await userEvent.click(link);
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
])('tells when "%s" of the picture fails', async (button, message) => {
  jest.mocked(saveToAlbum).mockRejectedValue(new SavePermissionDenied());
  await boyWith({ height: 0.639 });
  openRoute(charts);
  await press('Share');
  await screen.findByText('63.90 cm');
  await userEvent.click(screen.getAllByText(button).at(-1) as HTMLElement);
  await screen.findByText(message);
});
