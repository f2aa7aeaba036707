import { signIn } from '@test/signIn';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { getPhilippineToday } from '@/core/clock';
import { dateFormat } from '@/core/dates/patterns';
import { navigationRef } from '@/core/navigation/references';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { FormTypes } from '@/modules/forms/formTypes';

import { samples } from './features';
import { browserOnly, longTimeout, openApp, waitUntilIdle } from './onAPhone';

const routeInFront = () => navigationRef.getRootState()?.routes.at(-1)?.name;

/** Gives the check of all that has been drawn and logged since. A form's parameters stand among the routes' samples. */
async function openForm(formType: string) {
  const { mock } = jest.spyOn(console, 'error').mockClear().mockImplementation();
  store.dispatch(ActionCreators.System.SystemReset());
  const account = await signIn();
  await openApp();
  await waitUntilIdle();
  await act(async () => {
    const params = { ...((await samples[formType]?.(account)) as object | undefined), formType };
    navigationRef.dispatch({ type: 'NAVIGATE', payload: { name: 'FormScreen', params } });
  });
  // The host sets its form up after a pause.
  await act(() => new Promise<void>((go) => setTimeout(go, 500)));

  return async () => {
    await waitUntilIdle();
    expect(mock.calls.map((call) => call.join(' ')).filter((text) => !text.includes('act('))).toEqual([]);
    expect(browserOnly()).toEqual({ elements: [], styles: [] });
  };
}

it.each(Object.keys(FormTypes))('forms opens the form %s', async (formType) => {
  const check = await openForm(formType);
  await check();
  expect(navigationRef.getRootState()?.routes.map(({ name }) => name)).toContain('FormScreen');
});

it('booking goes through the pages of its form', async () => {
  const check = await openForm('BookingAppointment');
  const press = async (role: 'button' | 'radio', name: string | RegExp) => {
    const found = await screen.findByRole(role, { name }, longTimeout);
    await check();
    await fireEvent.press(found);
  };
  const day = getPhilippineToday().add(2, 'day');

  await press('radio', 'In-Person');
  await press('button', 'Select Date');
  await screen.findByText(/^[A-Z][a-z]+ \d{4}$/, {}, longTimeout);
  if (!screen.queryByText(day.format('MMMM YYYY'))) await press('button', 'Next month');
  await press('radio', day.format(dateFormat));
  await press('button', 'CONFIRM DATE');
  await press('button', 'Continue');
  await fireEvent.changeText(await screen.findByLabelText(/Reason for Consultation/, {}, longTimeout), 'Headache');
  await press('radio', /Liza/);
  await press('button', 'Continue');

  await waitFor(() => expect(routeInFront()).toBe('Flow__Appointments/ConsultationDetails'), longTimeout);
  await screen.findByText('Your Booking is Under Review', {}, longTimeout);
  await check();
});
