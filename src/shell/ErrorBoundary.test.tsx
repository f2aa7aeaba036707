import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { press } from '@test/press';
import { signIn } from '@test/signIn';
import { render, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { Text } from 'react-native';

import { storage } from '@/core/storage';
import { ActionCreators } from '@/core/store/ActionCreators';
import { store } from '@/core/store/store';

import { App } from './App';
import { ErrorBoundary } from './ErrorBoundary';

let isBroken = true;

function Home() {
  if (isBroken) throw new Error('A drawing went wrong');
  return <Text>Home</Text>;
}

it('says that the app cannot be drawn, reports it, and begins anew when asked', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  render(
    <ErrorBoundary>
      <Home />
    </ErrorBoundary>,
  );
  expect(screen.getByRole('heading', { name: 'Error Encountered' })).toBeVisible();
  await waitFor(async () => expect(JSON.stringify(await control.get('/insight'))).toContain('RAZ_App'));

  await userEvent.click(screen.getByRole('button', { name: 'Back to Home' }));
  expect(screen.getByText('Error Encountered')).toBeVisible();
  isBroken = false;
  await userEvent.click(screen.getByRole('button', { name: 'Back to Home' }));
  expect(screen.getByText('Home')).toBeVisible();
});

it.each(['Back to Home', 'a restart'])(
  'gets over a bad saved value after %s, with sign-in and consents',
  async (way) => {
    jest.spyOn(console, 'error').mockImplementation(() => {});
    storage.remove('drawingFailed');
    const { accesstoken, records } = await signIn();
    store.dispatch(ActionCreators.DoctorPatientsList.acceptConsent(records.own.token));
    // No action lets such a value in; it comes as it was saved.
    const state = store.getState();
    state.EventsList = { ...state.EventsList, newRequests: [null as never] };
    const { unmount } = render(<App />);
    await screen.findByText('Error Encountered');

    if (way === 'a restart') {
      unmount();
      render(<App />);
    } else await press(way);

    await waitForRoute('Tabbed/Home');
    expect(store.getState().Account.accessToken).toBe(accesstoken);
    expect(store.getState().DoctorPatientsList.consents).toHaveProperty(records.own.token);
  },
);
