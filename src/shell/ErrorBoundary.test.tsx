import { waitForRoute } from '@test/openApp';
import { press } from '@test/press';
import { sandbox } from '@test/sandbox';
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
  if (isBroken) throw new Error('Rendering failed');
  return <Text>Home</Text>;
}

it('shows and reports that the app has failed to render, and renders it again after a press', async () => {
  jest.spyOn(console, 'error').mockImplementation(() => {});
  render(
    <ErrorBoundary>
      <Home />
    </ErrorBoundary>,
  );
  expect(screen.getByRole('heading', { name: 'Error Encountered' })).toBeVisible();
  await waitFor(async () => expect(JSON.stringify(await sandbox.get('/insight'))).toContain('RAZ_App'));

  await userEvent.click(screen.getByRole('button', { name: 'Back to Home' }));
  expect(screen.getByText('Error Encountered')).toBeVisible();
  isBroken = false;
  await userEvent.click(screen.getByRole('button', { name: 'Back to Home' }));
  expect(screen.getByText('Home')).toBeVisible();
});

it.each(['Back to Home', 'a restart'])(
  'recovers from an invalid saved value after %s, and keeps the sign-in and the consents',
  async (recovery) => {
    jest.spyOn(console, 'error').mockImplementation(() => {});
    storage.remove('drawingFailed');
    const { accesstoken, records } = await signIn();
    store.dispatch(ActionCreators.DoctorPatientsList.acceptConsent(records.own.token));
    // No action can save an invalid value, so change the state directly.
    const state = store.getState();
    state.EventsList = { ...state.EventsList, newRequests: [null as never] };
    const { unmount } = render(<App />);
    await screen.findByText('Error Encountered');

    if (recovery === 'a restart') {
      unmount();
      render(<App />);
    } else await press(recovery);

    await waitForRoute('Tabbed/Home');
    expect(store.getState().Account.accessToken).toBe(accesstoken);
    expect(store.getState().DoctorPatientsList.consents).toHaveProperty(records.own.token);
  },
);
