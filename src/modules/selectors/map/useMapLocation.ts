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

/** The pin, and the address that belongs to it. */
export function useMapLocation(params: MapLocationParams) {
  const { locationItem, needCurrentLocation } = params;
  const [place, setPlace] = useState<Location>({
    address: locationItem?.address ?? 'Philippines',
    city: locationItem?.city ?? '',
    coordinates: locationItem?.coordinates ?? manila,
  });
  const [mapReady, setMapReady] = useState(false);
  const [searching, setSearching] = useState(true);
  /** Nothing tells where the place is, and nothing is looked up before the map is moved. */
  const [mustMove, setMustMove] = useState(false);
  /** The pin can be selected without its address, which may still come. */
  const [lacksAddress, setLacksAddress] = useState(false);
  const map = useRef<MapControl>(null);
  const hasSettledOnce = useRef(false);
  const timer = useTimer();
  const ask = useLatestRequest();
  const isMounted = useIsMounted();

  /** What is being looked up is no longer the pin's address. */
  function dropLookup() {
    timer.stop();
    setMustMove(false);
    setLacksAddress(false);
    setSearching(true);
    return ask();
  }

  function movePin({ latitude, longitude }: Coordinates) {
    const coordinates = { latitude, longitude };
    const isNewest = dropLookup();
    setPlace((before) => ({ ...before, coordinates }));
    timer.start(1000, () => lookUp(coordinates, isNewest));
  }

  async function lookUp(coordinates: Coordinates, isNewest: () => boolean) {
    const found = await getAddresses(coordinates).catch(() => undefined);
    if (!isNewest()) return;
    setPlace({ address: found?.[0]?.address ?? '', city: found?.[0]?.city ?? '', coordinates });
    setLacksAddress(!found);
    setSearching(false);
  }
  useRetry(lacksAddress, () => lookUp(place.coordinates, ask()));

  async function startFromPhone() {
    if (!(await hasLocationPermission())) throw new Error('No permission');
    const position = await getCurrentPosition({ timeout: 15_000, maximumAge: 10_000 });
    if (isMounted()) movePin(position);
  }

  async function startFrom(item: LocationItem) {
    setPlace(await placeOf(item));
    setSearching(false);
  }

  const start = useEffectEvent(async () => {
    const item = needCurrentLocation ? undefined : locationItem;
    try {
      await (item ? startFrom(item) : startFromPhone());
    } catch (failure) {
      const { code } = failure as { code?: string | number };
      if (!isMounted()) return;
      setMustMove(true);
      const message = item ? 'Failed to find this place' : `Failed to get location${code ? ` (${code})` : ''}`;
      showError(message, { target: SNACKBAR_HOST });
    }
    setMapReady(true);
  });
  useEffect(() => timer.start(400, start), [timer]);

  return {
    place,
    mapReady,
    searching,
    mustMove,
    map,
    onRegionChange() {
      if (hasSettledOnce.current) dropLookup();
    },
    onRegionChangeComplete(region: Region) {
      if (hasSettledOnce.current) movePin(region);
      hasSettledOnce.current = true;
    },
    handlePress(point: Coordinates) {
      dropLookup();
      hasSettledOnce.current = true;
      map.current?.animateTo(point, 500);
    },
    // As the item selector's, so that a form's list box takes it.
    onPrimaryPress: () => returnSelectorResult(params, ScreenNames.ItemSelector, { value: [place] }),
  };
}

/** A suggestion has yet to be looked up. */
async function placeOf({ address = '', city = '', coordinates, fullText = '' }: LocationItem): Promise<Location> {
  return coordinates ? { address, city, coordinates } : retryWithTimeout(() => getCoordinates(fullText), 5000);
}
