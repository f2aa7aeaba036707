import { signIn } from '@test/signIn';
import { act, fireEvent, screen, waitFor } from '@testing-library/react-native';

import { getPhilippineToday } from '@/core/clock';
import { dateFormat } from '@/core/dates/patterns';
import { navigationRef } from '@/core/navigation/references';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';
import { FormTypes } from '@/modules/forms/formTypes';

import { routeSamples } from './features';
import { expectNoBrowserOnlyContent, longTimeout, openApp, wait, waitUntilIdle } from './phoneApp';

const getOpenRouteNames = () => navigationRef.getRootState()?.routes.map(({ name }) => name);

/**
 * Opens a form. Returns a function that waits for the current page, and fails if the page contains HTML elements or
 * styles that don't work on phones, or if the app has logged an error.
 */
async function openForm(formType: string) {
  const { mock: errorMock } = jest.spyOn(console, 'error').mockClear().mockImplementation();
  store.dispatch(ActionCreators.System.SystemReset());
  const account = await signIn();
  await openApp();
  await waitUntilIdle();
  await act(async () => {
    const sampleParams = (await routeSamples[formType]?.(account)) as object | undefined;
    const params = { ...sampleParams, formType };
    navigationRef.dispatch({ type: 'NAVIGATE', payload: { name: 'FormScreen', params } });
  });
  // The screen creates the form after a short delay.
  await wait(500);

  return async function checkPage() {
    await waitUntilIdle();
    const loggedErrors = errorMock.calls
      .map((messages) => messages.join(' '))
      // Ignore React's warnings about missing calls of `act`, because they only concern the tests.
      .filter((message) => !message.includes('act('));
    expect({ loggedErrors }).toEqual({ loggedErrors: [] });
    expectNoBrowserOnlyContent();
  };
}

it.each(Object.keys(FormTypes))('forms: opens the form %s', async (formType) => {
  const checkPage = await openForm(formType);
  await checkPage();
  expect(getOpenRouteNames()).toContain('FormScreen');
});

it('booking: sends a booking request from the last page of the form', async () => {
  const checkPage = await openForm('BookingAppointment');
  const press = async (role: 'button' | 'radio', name: string | RegExp) => {
    const element = await screen.findByRole(role, { name }, longTimeout);
    await checkPage();
    await fireEvent.press(element);
  };
  const appointmentDay = getPhilippineToday().add(2, 'day');

  await press('radio', 'In-Person');
  await press('button', 'Select Date');
  const monthTitle = /^[A-Z][a-z]+ \d{4}$/;
  await screen.findByText(monthTitle, {}, longTimeout);
  const isInShownMonth = screen.queryByText(appointmentDay.format('MMMM YYYY')) !== null;
  if (!isInShownMonth) await press('button', 'Next month');
  await press('radio', appointmentDay.format(dateFormat));
  await press('button', 'CONFIRM DATE');
  await press('button', 'Continue');
  await fireEvent.changeText(await screen.findByLabelText(/Reason for Consultation/, {}, longTimeout), 'Headache');
  await press('radio', /Liza/);
  await press('button', 'Continue');

  const detailsRoute = 'Flow__Appointments/ConsultationDetails';
  await waitFor(() => expect(getOpenRouteNames()?.at(-1)).toBe(detailsRoute), longTimeout);
  await screen.findByText('Your Booking is Under Review', {}, longTimeout);
  await checkPage();
});
