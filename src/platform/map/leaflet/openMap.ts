import 'leaflet/dist/leaflet.css';

import L from 'leaflet';

import { Theme } from '@/components/theme/Theme';

import { attribution } from '../placeService';
import type { Coordinates, MapControl, MapViewProps, Region } from '../types';
import { drawBaseMap, fetchBaseMap } from './baseMap';

const toLatLng = ({ latitude, longitude }: Coordinates) => L.latLng(latitude, longitude);
const toCoordinates = ({ lat, lng }: L.LatLng): Coordinates => ({ latitude: lat, longitude: lng });

type Options = {
  container: HTMLElement;
  latestProps: { current: MapViewProps };
  signal: AbortSignal;
};

/** Draws a map in the container. Returns undefined if the signal aborts before the map has loaded. */
export async function openMap({ container, latestProps, signal }: Options): Promise<MapControl | undefined> {
  const baseMap = await fetchBaseMap();
  if (signal.aborted) return;
  const { initialRegion, marker, showsUserLocation } = latestProps.current;
  const map = L.map(container, { zoomSnap: 0, minZoom: 5, maxZoom: 18, preferCanvas: true, zoomControl: false });
  map.setView(toLatLng(initialRegion), getZoom(initialRegion, container.clientWidth));
  map.attributionControl.setPrefix(false).addAttribution(attribution);
  drawBaseMap(map, baseMap);
  if (marker) L.marker(toLatLng(marker), { icon: markerIcon, interactive: false, keyboard: false }).addTo(map);
  if (showsUserLocation) showUserLocation(map, signal).catch(() => undefined);

  const reportRegion = () => latestProps.current.onRegionChangeComplete?.(getRegion(map));
  reportRegion();
  map.on('movestart', () => latestProps.current.onRegionChange?.());
  map.on('moveend', reportRegion);
  map.on('click', ({ latlng }) => latestProps.current.onPress?.(toCoordinates(latlng)));
  signal.addEventListener('abort', () => map.remove());

  return {
    animateTo: (center, milliseconds) => map.panTo(toLatLng(center), { animate: true, duration: milliseconds / 1000 }),
  };
}

function getZoom({ longitudeDelta }: Region, containerWidth: number): number {
  // At zoom 0, the whole world is 256 pixels wide. Each further zoom level doubles its width.
  const worldWidth = (360 * containerWidth) / longitudeDelta;
  return Math.log2(worldWidth / 256);
}

function getRegion(map: L.Map): Region {
  const bounds = map.getBounds();
  return {
    ...toCoordinates(map.getCenter()),
    latitudeDelta: bounds.getNorth() - bounds.getSouth(),
    longitudeDelta: bounds.getEast() - bounds.getWest(),
  };
}

/** Marks the user's position, but only if the app already has the permission. */
async function showUserLocation(map: L.Map, signal: AbortSignal) {
  const { state } = await navigator.permissions.query({ name: 'geolocation' });
  if (state !== 'granted') return;
  const circleStyle = { radius: 7, color: 'white', fillColor: Theme.Colors.brand.primary, fillOpacity: 1 };
  navigator.geolocation.getCurrentPosition(({ coords }) => {
    if (!signal.aborted) L.circleMarker(toLatLng(coords), { ...circleStyle, interactive: false }).addTo(map);
  });
}

// Leaflet's default marker needs image files that the bundle doesn't contain.
const markerIcon = L.divIcon({
  className: '',
  iconSize: [36, 36],
  iconAnchor: [18, 35],
  html: `<svg aria-hidden="true" viewBox="0 0 24 24"><path fill="${Theme.Colors.brand.crimson}"
    d="M12 23C7 17 4 13.5 4 9.5a8 8 0 0 1 16 0C20 13.5 17 17 12 23z"/><circle cx="12" cy="9.5" r="3" fill="white"/></svg>`,
});
