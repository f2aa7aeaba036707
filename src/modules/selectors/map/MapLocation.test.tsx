import { waitForRoute } from '@test/openApp';
import { openSelector } from '@test/openSelector';
import { sandbox } from '@test/sandbox';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import type { MapViewProps } from '@/platform/map/types';

import { ScreenNames } from '../routeNames';

// The real map only works in a browser. The end-to-end test "pin-location" covers it.
let mockMapProps: MapViewProps | undefined;
jest.mock('@/platform/map/MapView', () => ({
  MapView(props: MapViewProps) {
    mockMapProps = props;
    return null;
  },
}));

const timogAvenue = { latitude: 14.6345, longitude: 121.0368 };
const ayalaAvenue = { latitude: 14.5519, longitude: 121.0244 };
const getSelectButton = () => screen.getByRole('button', { name: 'Select' });
const moveMapTo = (center: typeof timogAvenue) =>
  act(() => mockMapProps?.onRegionChangeComplete?.({ ...center, latitudeDelta: 1, longitudeDelta: 1 }));

type GetPosition = Geolocation['getCurrentPosition'];

const returnAyalaAvenue: GetPosition = (onSuccess) => onSuccess({ coords: ayalaAvenue } as GeolocationPosition);

function mockPhonePosition(permissionState: string, getCurrentPosition?: GetPosition) {
  Object.assign(navigator, {
    permissions: { query: async () => ({ state: permissionState }) },
    geolocation: { getCurrentPosition },
  });
}

async function openMap(params: object) {
  await openSelector(params, ScreenNames.MapLocation);
  await waitFor(() => expect(mockMapProps).toBeDefined());
  // The map reports its initial region, which must not move the pin.
  moveMapTo({ latitude: 1, longitude: 1 });
}

beforeEach(async () => {
  mockMapProps = undefined;
  await signIn();
});

it('returns the location of a search suggestion', async () => {
  await openSelector({ dataType: 'Geolocation', search: 'Timog Quezon City', extraScreenParams: { fieldName: 'pin' } });
  await screen.findByRole('button', { name: /^46 Timog Avenue/ });

  // After a failed search, the previous suggestions disappear, because they don't match the new search text.
  await sandbox.addFault({ host: 'places', path: '/suggestions', status: 500 });
  await userEvent.type(screen.getByRole('textbox'), ' ');
  await screen.findByText('Failed to retrieve data');
  expect(screen.queryByRole('button', { name: /^46 Timog Avenue/ })).toBeNull();
  await userEvent.click(screen.getByRole('button', { name: 'Retry' }));
  await userEvent.click(await screen.findByRole('button', { name: /^46 Timog Avenue/ }));

  await screen.findByText('Quezon City, Metro Manila');
  await userEvent.click(getSelectButton());
  const value = [{ city: 'Quezon City, Metro Manila', coordinates: timogAvenue }];
  await waitForRoute('Start', { answer: { __selectorSource: ScreenNames.ItemSelector, fieldName: 'pin', value } });
});

it('opens at the position of the phone', async () => {
  mockPhonePosition('granted', returnAyalaAvenue);
  await openMap({ needCurrentLocation: true, locationItem: { coordinates: timogAvenue } });
  expect(await screen.findByText(/^6750 Ayala Avenue/)).toBeVisible();
});

const failToGetPosition: GetPosition = (_, onError) => onError?.({ code: 2 } as GeolocationPositionError);

it.each<[permissionState: string, GetPosition | undefined, message: string, params?: object]>([
  ['denied', undefined, 'Failed to get location'],
  ['granted', failToGetPosition, 'Failed to get location (2)'],
  ['granted', undefined, 'Failed to get location'],
  ['granted', returnAyalaAvenue, 'Failed to find this place', { locationItem: { fullText: 'Nowhere' } }],
])('asks the patient to move the map if there is no initial location (%#)', async (...testCase) => {
  const [permissionState, getCurrentPosition, message, params = {}] = testCase;
  mockPhonePosition(permissionState, getCurrentPosition);
  await openMap(params);
  await screen.findByText(message);
  expect(screen.getByText('Move the map to your location.')).toBeVisible();
  expect(screen.queryByRole('progressbar')).toBeNull();
  expect(getSelectButton()).toBeDisabled();
  moveMapTo(timogAvenue);
  await screen.findByText(/^46 Timog Avenue/);
  expect(getSelectButton()).toBeEnabled();
});

it('returns a location without an address if the address can’t be fetched', async () => {
  await openMap({ locationItem: { address: 'Home', city: 'Pasig', coordinates: ayalaAvenue } });
  expect(getSelectButton()).toBeEnabled();
  const countAddressRequests = async () => (await sandbox.getRequests('/addresses')).length;
  const previousCount = await countAddressRequests();

  // The response for the first location arrives after the second movement, and must be ignored.
  await sandbox.addFault({ host: 'places', path: '/addresses', delay: 500 });
  moveMapTo(timogAvenue);
  await waitFor(async () => expect(await countAddressRequests()).toBe(previousCount + 1));
  await sandbox.addFault({ host: 'places', path: '/addresses', status: 500 });
  moveMapTo(ayalaAvenue);
  await waitFor(() => expect(getSelectButton()).toBeEnabled());
  expect(screen.getByText('Latitude: 14.5519')).toBeVisible();
  await userEvent.click(getSelectButton());
  await waitForRoute('Start', { answer: { value: [{ address: '', city: '', coordinates: ayalaAvenue }] } });
});
