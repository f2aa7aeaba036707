import { installFakeClock } from '@test/clock';
import { control } from '@test/control';
import { flagsOff as defaults } from '@test/flags';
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

const saved = () => JSON.parse(storage.get(StorageKey) ?? '');

let actions: FlagActions;
let reload: () => Promise<void>;
const drawn = { button: 0, pharmacy: 0 };

function Button() {
  drawn.button += 1;
  return useFeatureFlagSelector((flags) => flags.app_vxconfig.showSecButton) ? 'Debug' : null;
}

function Pharmacy() {
  drawn.pharmacy += 1;
  // A new record at every call.
  const { isNew } = useFeatureFlagSelector((flags) => ({ isNew: flags.app_vxpharmacyv35 }));
  return isNew ? 'New pharmacy' : 'Old pharmacy';
}

function Handles() {
  actions = useContext(FeatureFlagsActionsContext);
  reload = useReloadFlags();
  return null;
}

const start = () =>
  render(
    <Provider store={store}>
      <FeatureFlagsProvider>
        <TempForceChange>
          <RemoteFlagClient>
            <Button />
            <Pharmacy />
            <Handles />
          </RemoteFlagClient>
        </TempForceChange>
      </FeatureFlagsProvider>
    </Provider>,
  );

beforeEach(async () => {
  Object.assign(State_FeatureFlags, defaults);
  storage.remove(StorageKey);
  await control.delete('/flags');
});

it('starts with the saved flags, each whole, and keeps those that it does not know', () => {
  storage.set(StorageKey, JSON.stringify({ app_vxconfig: { showSecButton: true }, later: 1 }));
  start();

  expect(screen.getByText(/Debug/)).toBeVisible();
  expect(State_FeatureFlags.app_vxconfig).toEqual({ showSecButton: true });
  expect(saved()).toEqual({ ...defaults, app_vxconfig: { showSecButton: true }, later: 1 });
});

it.each(['{"app_vx', 'null', '[true]', '7'])('starts with the defaults when %s is saved', (text) => {
  storage.set(StorageKey, text);
  start();
  expect(saved()).toMatchObject(defaults);
});

it('draws only the readers of a changed flag, and tells code outside of components', () => {
  start();
  const before = { ...drawn };
  act(() => actions.setFeatureFlag('app_vxconfig', (config) => ({ ...config, showSecButton: true })));
  expect(State_FeatureFlags.app_vxconfig).toEqual({ ...defaults.app_vxconfig, showSecButton: true });
  expect(drawn.button).toBe(before.button + 1);

  act(() => actions.setFlags({ app_newhpcoupon: true }));
  expect(drawn.button).toBe(before.button + 1);
  expect(saved().app_newhpcoupon).toBe(true);
});

it('takes over what the service defines, when it starts and when it is asked', async () => {
  installFakeClock();
  await control.post('/flags', { app_vxpharmacyv35: true });
  // The first answer is lost, and a first start has no other flags.
  await control.fault({ host: 'flags', status: 'drop' });
  storage.set(StorageKey, JSON.stringify({ app_ordernowbtn: 'Order now' }));
  start();
  expect(await screen.findByText(/New pharmacy/)).toBeVisible();
  expect(saved()).toMatchObject({
    app_vxpharmacyv35: true,
    app_ordernowbtn: 'Order now',
  } satisfies Partial<FeatureFlags>);

  await control.post('/flags', { app_vxpharmacyv35: false });
  await act(reload);
  await waitFor(() => expect(saved().app_vxpharmacyv35).toBe(false));

  // The service is gone: the flags stay.
  await control.post('/flags', { app_vxpharmacyv35: true });
  await control.fault({ host: 'flags', status: 'drop' });
  await act(reload);
  expect(screen.getByText(/Old pharmacy/)).toBeVisible();
});
