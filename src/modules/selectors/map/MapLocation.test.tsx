import { control } from '@test/control';
import { waitForRoute } from '@test/openApp';
import { openSelector } from '@test/openSelector';
import { signIn } from '@test/signIn';
import { act, screen, waitFor } from '@testing-library/react';
import userEvent from '@testing-library/user-event';

import type { MapViewProps } from '@/platform/map/types';

import { ScreenNames } from '../routeNames';

// The real map needs a browser; its journey drags it.
let mockMap: MapViewProps | undefined;
jest.mock('@/platform/map/MapView', () => ({
  MapView(props: MapViewProps) {
    mockMap = props;
    return null;
  },
}));

const timog = { latitude: 14.6345, longitude: 121.0368 };
const ayala = { latitude: 14.5519, longitude: 121.0244 };
const select = () => screen.getByRole('button', { name: 'Select' });
const settleOn = (point: typeof timog) =>
  act(() => mockMap?.onRegionChangeComplete?.({ ...point, latitudeDelta: 1, longitudeDelta: 1 }));

const atAyala: Geolocation['getCurrentPosition'] = (found) => found({ coords: ayala } as GeolocationPosition);

function phoneSays(state: string, read?: Geolocation['getCurrentPosition']) {
  Object.assign(navigator, {
    permissions: { query: async () => ({ state }) },
    geolocation: { getCurrentPosition: read },
  });
}

async function openMap(params: object) {
  await openSelector(params, ScreenNames.MapLocation);
  await waitFor(() => expect(mockMap).toBeDefined());
  settleOn({ latitude: 1, longitude: 1 });
}

beforeEach(async () => {
  mockMap = undefined;
  await signIn();
});

it('leads from a searched place to the answer of the form', async () => {
  await openSelector({ dataType: 'Geolocation', search: 'Timog Quezon City', extraScreenParams: { fieldName: 'pin' } });
  await screen.findByRole('button', { name: /^46 Timog Avenue/ });

  // What was found for the former address would pass for the new one's.
  await control.fault({ host: 'places', path: '/suggestions', status: 500 });
  await userEvent.type(screen.getByRole('textbox'), ' ');
  await screen.findByText('Failed to retrieve data');
  expect(screen.queryByRole('button', { name: /^46 Timog Avenue/ })).toBeNull();
  await userEvent.click(screen.getByRole('button', { name: 'Retry' }));
  await userEvent.click(await screen.findByRole('button', { name: /^46 Timog Avenue/ }));

  await screen.findByText('Quezon City, Metro Manila');
  await userEvent.click(select());
  const value = [{ city: 'Quezon City, Metro Manila', coordinates: timog }];
  await waitForRoute('Start', { answer: { __selectorSource: ScreenNames.ItemSelector, fieldName: 'pin', value } });
});

it('starts at the position of the phone', async () => {
  phoneSays('granted', atAyala);
  await openMap({ needCurrentLocation: true, locationItem: { coordinates: timog } });
  expect(await screen.findByText(/^6750 Ayala Avenue/)).toBeVisible();
});

it.each<[string, Geolocation['getCurrentPosition'] | undefined, string, object?]>([
  ['denied', undefined, 'Failed to get location'],
  ['granted', (_, fail) => fail?.({ code: 2 } as GeolocationPositionError), 'Failed to get location (2)'],
  ['granted', undefined, 'Failed to get location'],
  ['granted', atAyala, 'Failed to find this place', { locationItem: { fullText: 'Nowhere' } }],
])('asks for a move when there is no position (%s, %p, %s)', async (state, read, message, params = {}) => {
  phoneSays(state, read);
  await openMap(params);
  await screen.findByText(message);
  expect(screen.getByText('Move the map to your location.')).toBeVisible();
  expect(screen.queryByRole('progressbar')).toBeNull();
  expect(select()).toBeDisabled();
  settleOn(timog);
  await screen.findByText(/^46 Timog Avenue/);
  expect(select()).toBeEnabled();
});

it('gives a pin neither an older pin’s address, nor any when its lookup fails', async () => {
  await openMap({ locationItem: { address: 'Home', city: 'Pasig', coordinates: ayala } });
  expect(select()).toBeEnabled();
  const lookups = async () => (await control.calls('/addresses')).length;
  const before = await lookups();

  await control.fault({ host: 'places', path: '/addresses', delay: 500 });
  settleOn(timog);
  await waitFor(async () => expect(await lookups()).toBe(before + 1));
  await control.fault({ host: 'places', path: '/addresses', status: 500 });
  settleOn(ayala);
  await waitFor(() => expect(select()).toBeEnabled());
  expect(screen.getByText('Latitude: 14.5519')).toBeVisible();
  await userEvent.click(select());
  await waitForRoute('Start', { answer: { value: [{ address: '', city: '', coordinates: ayala }] } });
});
