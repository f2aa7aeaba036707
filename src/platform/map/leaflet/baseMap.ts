import type { GeoJsonObject } from 'geojson';
import L from 'leaflet';

import { Theme } from '@/components/theme/Theme';

import { getMapLayer } from '../placeService';

type Place = [name: string, area: string, latitude: number, longitude: number];
type Ground = [land: GeoJsonObject, provinces: GeoJsonObject, places: Place[]];

const colors = { sea: '#BFDDF2', land: '#F3F1EA', border: '#C9C2B2', grid: 'rgba(0, 0, 0, 0.06)' };

export const loadBaseMap = (): Promise<Ground> =>
  Promise.all([
    getMapLayer<GeoJsonObject>('land'),
    getMapLayer<GeoJsonObject>('provinces'),
    getMapLayer<Place[]>('places'),
  ]);

/** Land, borders and names. The data has no streets, so a grid shows that the map moves. */
export function drawBaseMap(map: L.Map, [land, provinces, places]: Ground) {
  map.getContainer().style.background = colors.sea;
  const plain = { interactive: false, renderer: L.canvas({ padding: 1 }) };
  L.geoJSON(land, { ...plain, style: { stroke: false, fillColor: colors.land, fillOpacity: 1 } }).addTo(map);
  L.geoJSON(provinces, { ...plain, style: { fill: false, color: colors.border, weight: 1 } }).addTo(map);
  new Grid({ pane: 'shadowPane', tileSize: 64, minZoom: 12 }).addTo(map);

  const names = L.layerGroup().addTo(map);
  const writeNames = () => {
    names.clearLayers();
    for (const [name, , lat, lng] of placesWithRoom(map, places)) nameAt(name, L.latLng(lat, lng)).addTo(names);
  };
  writeNames();
  map.on('moveend', writeNames);
}

class Grid extends L.GridLayer {
  protected createTile() {
    const tile = document.createElement('div');
    tile.style.boxShadow = `inset 1px 1px ${colors.grid}`;
    return tile;
  }
}

const nameSize = L.point(120, 30);

/** Those in sight, without the ones whose name would cover an earlier one. */
function placesWithRoom(map: L.Map, places: Place[]): Place[] {
  const seen = map.getBounds().pad(0.5);
  const taken: L.Point[] = [];
  return places.filter(([, , lat, lng]) => {
    if (!seen.contains([lat, lng])) return false;
    const at = map.latLngToContainerPoint([lat, lng]);
    if (taken.some(({ x, y }) => Math.abs(x - at.x) < nameSize.x && Math.abs(y - at.y) < nameSize.y)) return false;
    taken.push(at);
    return true;
  });
}

function nameAt(name: string, point: L.LatLng) {
  const html = document.createElement('div');
  html.textContent = name;
  html.ariaHidden = 'true';
  Object.assign(html.style, { textAlign: 'center', lineHeight: '14px', color: Theme.Colors.brand.gray600 });
  const icon = L.divIcon({ html, className: '', iconSize: nameSize, iconAnchor: [nameSize.x / 2, -4] });
  return L.marker(point, { icon, interactive: false, keyboard: false });
}
