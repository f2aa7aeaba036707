import { installFakeClock } from '@test/clock';
import { flagsOff as defaults } from '@test/flags';
import { sandbox } from '@test/sandbox';
import { act, render, screen, waitFor } from '@testing-library/react';
import { useContext } from 'react';
import { Provider } from 'react-redux';

import { storage } from '@/core/storage';
import { store } from '@/core/store/store';

import { FeatureFlagsActionsContext, FeatureFlagsProvider, type FlagActions } from './FeatureFlagsProvider';
import { type FeatureFlags, State_FeatureFlags, StorageKey } from './featureFlags';
import { RemoteFlagClient } from './RemoteFlagClient';
import { TempForceChange } from './TempForceChange';
import { useFeatureFlagSelector } from './useFeatureFlagSelector';
import { useReloadFlags } from './useReloadFlags';

const getSavedFlags = () => JSON.parse(storage.get(StorageKey) ?? '');

let actions: FlagActions;
let reload: () => Promise<void>;
const renderCounts = { button: 0, pharmacy: 0 };

function Button() {
  renderCounts.button += 1;
  return useFeatureFlagSelector((flags) => flags.app_vxconfig.showSecButton) ? 'Debug' : null;
}

function Pharmacy() {
  renderCounts.pharmacy += 1;
  // This selector creates a new object in each call.
  const { isNew } = useFeatureFlagSelector((flags) => ({ isNew: flags.app_vxpharmacyv35 }));
  return isNew ? 'New pharmacy' : 'Old pharmacy';
}

/** Gives the tests access to the actions of the provider. */
function Actions() {
  actions = useContext(FeatureFlagsActionsContext);
  reload = useReloadFlags();
  return null;
}

const renderApp = () =>
  render(
    <Provider store={store}>
      <FeatureFlagsProvider>
        <TempForceChange>
          <RemoteFlagClient>
            <Button />
            <Pharmacy />
            <Actions />
          </RemoteFlagClient>
        </TempForceChange>
      </FeatureFlagsProvider>
    </Provider>,
  );

beforeEach(async () => {
  Object.assign(State_FeatureFlags, defaults);
  storage.remove(StorageKey);
  await sandbox.delete('/flags');
});

it('uses the saved flags instead of the defaults, and keeps unknown ones', () => {
  storage.set(StorageKey, JSON.stringify({ app_vxconfig: { showSecButton: true }, later: 1 }));
  renderApp();

  expect(screen.getByText(/Debug/)).toBeVisible();
  expect(State_FeatureFlags.app_vxconfig).toEqual({ showSecButton: true });
  expect(getSavedFlags()).toEqual({ ...defaults, app_vxconfig: { showSecButton: true }, later: 1 });
});

it.each(['{"app_vx', 'null', '[true]', '7'])('uses the defaults if the saved text is %s', (savedText) => {
  storage.set(StorageKey, savedText);
  renderApp();
  expect(getSavedFlags()).toMatchObject(defaults);
});

it('renders only the components that use a changed flag, and updates the flags for other code', () => {
  renderApp();
  const previousCounts = { ...renderCounts };
  act(() => actions.setFeatureFlag('app_vxconfig', (config) => ({ ...config, showSecButton: true })));
  expect(State_FeatureFlags.app_vxconfig).toEqual({ ...defaults.app_vxconfig, showSecButton: true });
  expect(renderCounts.button).toBe(previousCounts.button + 1);

  act(() => actions.setFlags({ app_newhpcoupon: true }));
  expect(renderCounts.button).toBe(previousCounts.button + 1);
  expect(getSavedFlags().app_newhpcoupon).toBe(true);
});

it('loads the flags from the service at startup and when reloaded', async () => {
  installFakeClock();
  await sandbox.post('/flags', { app_vxpharmacyv35: true });
  // The first request fails and is retried.
  await sandbox.addFault({ host: 'flags', status: 'drop' });
  storage.set(StorageKey, JSON.stringify({ app_ordernowbtn: 'Order now' }));
  renderApp();
  expect(await screen.findByText(/New pharmacy/)).toBeVisible();
  expect(getSavedFlags()).toMatchObject({
    app_vxpharmacyv35: true,
    app_ordernowbtn: 'Order now',
  } satisfies Partial<FeatureFlags>);

  await sandbox.post('/flags', { app_vxpharmacyv35: false });
  await act(reload);
  await waitFor(() => expect(getSavedFlags().app_vxpharmacyv35).toBe(false));

  // If the request fails, the flags keep their values.
  await sandbox.post('/flags', { app_vxpharmacyv35: true });
  await sandbox.addFault({ host: 'flags', status: 'drop' });
  await act(reload);
  expect(screen.getByText(/Old pharmacy/)).toBeVisible();
});
