import 'leaflet/dist/leaflet.css';

import L from 'leaflet';

import { Theme } from '@/components/theme/Theme';

import { attribution } from '../placeService';
import type { Coordinates, MapControl, MapViewProps } from '../types';
import { drawBaseMap, loadBaseMap } from './baseMap';

const pointOf = ({ latitude, longitude }: Coordinates) => L.latLng(latitude, longitude);
const coordinatesOf = ({ lat, lng }: L.LatLng) => ({ latitude: lat, longitude: lng });

/** Draws a map into the box, until the signal ends it. */
export async function openMap(
  box: HTMLElement,
  props: { current: MapViewProps },
  closing: AbortSignal,
): Promise<MapControl | undefined> {
  const ground = await loadBaseMap();
  if (closing.aborted) return;
  const { initialRegion, marker, showsUserLocation } = props.current;
  const map = L.map(box, { zoomSnap: 0, minZoom: 5, maxZoom: 18, preferCanvas: true, zoomControl: false });
  const zoom = Math.log2((360 * box.clientWidth) / 256 / initialRegion.longitudeDelta);
  map.setView(pointOf(initialRegion), zoom);
  map.attributionControl.setPrefix(false).addAttribution(attribution);
  drawBaseMap(map, ground);
  if (marker) L.marker(pointOf(marker), { icon: pin, interactive: false, keyboard: false }).addTo(map);
  if (showsUserLocation) showOwnPosition(map, closing).catch(() => undefined);

  const settled = () => {
    const seen = map.getBounds();
    props.current.onRegionChangeComplete?.({
      ...coordinatesOf(map.getCenter()),
      latitudeDelta: seen.getNorth() - seen.getSouth(),
      longitudeDelta: seen.getEast() - seen.getWest(),
    });
  };
  settled();
  map.on('movestart', () => props.current.onRegionChange?.());
  map.on('moveend', settled);
  map.on('click', ({ latlng }) => props.current.onPress?.(coordinatesOf(latlng)));
  closing.addEventListener('abort', () => map.remove());

  return {
    animateTo: (centre, milliseconds) => map.panTo(pointOf(centre), { animate: true, duration: milliseconds / 1000 }),
  };
}

/** Only where it is allowed already: a map is no reason to ask. */
async function showOwnPosition(map: L.Map, closing: AbortSignal) {
  const { state } = await navigator.permissions.query({ name: 'geolocation' });
  if (state !== 'granted') return;
  const look = { radius: 7, color: 'white', fillColor: Theme.Colors.brand.primary, fillOpacity: 1, interactive: false };
  navigator.geolocation.getCurrentPosition(({ coords }) => {
    if (!closing.aborted) L.circleMarker(pointOf(coords), look).addTo(map);
  });
}

// Leaflet's own marker needs picture files, which the bundle lacks.
const pin = L.divIcon({
  className: '',
  iconSize: [36, 36],
  iconAnchor: [18, 35],
  html: `<svg aria-hidden="true" viewBox="0 0 24 24"><path fill="${Theme.Colors.brand.crimson}"
    d="M12 23C7 17 4 13.5 4 9.5a8 8 0 0 1 16 0C20 13.5 17 17 12 23z"/><circle cx="12" cy="9.5" r="3" fill="white"/></svg>`,
});
