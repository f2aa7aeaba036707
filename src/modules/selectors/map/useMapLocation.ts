import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { useIsMounted } from '@/core/hooks/useIsMounted';
import { useLatestRequest } from '@/core/hooks/useLatestRequest';
import { useTimer } from '@/core/hooks/useTimer';
import { retryWithTimeout } from '@/core/reading/retry';
import { useRetry } from '@/core/reading/useRetry';
import { showError } from '@/core/snackbar/showMessage';
import { getCurrentPosition } from '@/platform/map/position';
import type { Coordinates, MapControl, Region } from '@/platform/map/types';

import { getAddresses, getCoordinates } from '../places/lookups';
import type { Location, MapLocationParams } from '../places/types';
import { returnSelectorResult } from '../returnSelectorResult';
import { ScreenNames } from '../routeNames';
import { hasLocationPermission } from './hasLocationPermission';

export const SNACKBAR_HOST = 'mapLocation';

type LocationItem = NonNullable<MapLocationParams['locationItem']>;

const manila = { latitude: 14.599512, longitude: 120.984222 };

const initialLocationDelayMs = 400;
/** The app fetches the address when the patient hasn't moved the map for this time. */
const addressDelayMs = 1000;
const mapAnimationMs = 500;
const coordinatesTimeoutMs = 5000;

/**
 * Returns the location of the pin on the map. When the patient moves the map, fetches the address of the new location.
 */
export function useMapLocation(params: MapLocationParams) {
  const { locationItem, needCurrentLocation } = params;
  const [location, setLocation] = useState<Location>({
    address: locationItem?.address ?? 'Philippines',
    city: locationItem?.city ?? '',
    coordinates: locationItem?.coordinates ?? manila,
  });
  const [isMapReady, setIsMapReady] = useState(false);
  /**
   * Whether the app is fetching the location or its address. During the search, the patient can't confirm the location.
   */
  const [isSearching, setIsSearching] = useState(true);
  /** Whether the app has found no initial location, so that the patient has to move the map. */
  const [mustMoveMap, setMustMoveMap] = useState(false);
  /** Whether the address couldn't be fetched. The app retries, but the patient can already confirm the location. */
  const [hasAddressFailed, setHasAddressFailed] = useState(false);
  const mapRef = useRef<MapControl>(null);
  /** When the map opens, it reports its initial region. Each later region means that the map has moved. */
  const isNextRegionInitialRef = useRef(true);
  const timer = useTimer();
  const startRequest = useLatestRequest();
  const isMounted = useIsMounted();

  /**
   * Cancels the previous search for an address, and starts a new one. Returns a function that checks whether the new
   * search is still the latest.
   */
  function startSearch(): () => boolean {
    timer.stop();
    setMustMoveMap(false);
    setHasAddressFailed(false);
    setIsSearching(true);
    return startRequest();
  }

  function movePin({ latitude, longitude }: Coordinates) {
    const coordinates = { latitude, longitude };
    const isLatestSearch = startSearch();
    setLocation((previousLocation) => ({ ...previousLocation, coordinates }));
    timer.start(addressDelayMs, () => fetchAddress(coordinates, isLatestSearch));
  }

  async function fetchAddress(coordinates: Coordinates, isLatestSearch: () => boolean) {
    const addresses = await getAddresses(coordinates).catch(() => undefined);
    if (!isLatestSearch()) return;
    const nearestAddress = addresses?.[0];
    setLocation({ address: nearestAddress?.address ?? '', city: nearestAddress?.city ?? '', coordinates });
    setHasAddressFailed(!addresses);
    setIsSearching(false);
  }
  useRetry(hasAddressFailed, () => {
    const isLatestSearch = startRequest();
    return fetchAddress(location.coordinates, isLatestSearch);
  });

  async function showPhonePosition() {
    const hasPermission = await hasLocationPermission();
    if (!hasPermission) throw new Error('No permission');
    const position = await getCurrentPosition({ timeout: 15_000, maximumAge: 10_000 });
    if (isMounted()) movePin(position);
  }

  async function showLocationItem(item: LocationItem) {
    setLocation(await findLocation(item));
    setIsSearching(false);
  }

  const showInitialLocation = useEffectEvent(async () => {
    const initialItem = needCurrentLocation ? undefined : locationItem;
    try {
      if (initialItem) await showLocationItem(initialItem);
      else await showPhonePosition();
    } catch (failure) {
      // An error of the phone's location service has a code.
      const { code } = failure as { code?: string | number };
      if (!isMounted()) return;
      setMustMoveMap(true);
      const codeText = code ? ` (${code})` : '';
      const message = initialItem ? 'Failed to find this place' : `Failed to get location${codeText}`;
      showError(message, { target: SNACKBAR_HOST });
    }
    setIsMapReady(true);
  });
  useEffect(() => timer.start(initialLocationDelayMs, showInitialLocation), [timer]);

  return {
    location,
    isMapReady,
    isSearching,
    mustMoveMap,
    mapRef,
    handleRegionChange() {
      // `startSearch` disables the "Select" button, because the location is outdated as soon as the map moves.
      if (!isNextRegionInitialRef.current) startSearch();
    },
    handleRegionChangeComplete(region: Region) {
      if (!isNextRegionInitialRef.current) movePin(region);
      isNextRegionInitialRef.current = false;
    },
    handleMapPress(point: Coordinates) {
      startSearch();
      // The next region that the map reports is the pressed point, not the initial region.
      isNextRegionInitialRef.current = false;
      mapRef.current?.animateTo(point, mapAnimationMs);
    },
    returnLocation() {
      // Forms only accept a location from the item selector, so name the item selector as the source.
      returnSelectorResult(params, ScreenNames.ItemSelector, { value: [location] });
    },
  };
}

/**
 * Returns the location from the route params. A search suggestion has no coordinates, so this function fetches the
 * coordinates.
 */
async function findLocation({ address = '', city = '', coordinates, fullText = '' }: LocationItem): Promise<Location> {
  if (coordinates) return { address, city, coordinates };
  return retryWithTimeout(() => getCoordinates(fullText), coordinatesTimeoutMs);
}
