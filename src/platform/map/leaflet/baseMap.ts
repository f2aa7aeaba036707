import type { GeoJsonObject } from 'geojson';
import L from 'leaflet';

import { Theme } from '@/components/theme/Theme';

import { fetchMapLayer } from '../placeService';

type Place = [name: string, area: string, latitude: number, longitude: number];
type BaseMapLayers = { land: GeoJsonObject; provinces: GeoJsonObject; places: Place[] };

const colors = { sea: '#BFDDF2', land: '#F3F1EA', border: '#C9C2B2', grid: 'rgba(0, 0, 0, 0.06)' };

export async function fetchBaseMap(): Promise<BaseMapLayers> {
  const [land, provinces, places] = await Promise.all([
    fetchMapLayer<GeoJsonObject>('land'),
    fetchMapLayer<GeoJsonObject>('provinces'),
    fetchMapLayer<Place[]>('places'),
  ]);
  return { land, provinces, places };
}

export function drawBaseMap(map: L.Map, { land, provinces, places }: BaseMapLayers) {
  map.getContainer().style.background = colors.sea;
  const layerOptions = { interactive: false, renderer: L.canvas({ padding: 1 }) };
  const landStyle = { stroke: false, fillColor: colors.land, fillOpacity: 1 };
  const provinceStyle = { fill: false, color: colors.border, weight: 1 };
  L.geoJSON(land, { ...layerOptions, style: landStyle }).addTo(map);
  L.geoJSON(provinces, { ...layerOptions, style: provinceStyle }).addTo(map);
  // The map has no streets, so a grid shows movement at a high zoom. In the default pane, the land would cover the
  // grid.
  new Grid({ pane: 'shadowPane', tileSize: 64, minZoom: 12 }).addTo(map);

  const nameMarkers = L.layerGroup().addTo(map);
  const updateNameMarkers = () => {
    nameMarkers.clearLayers();
    for (const [placeName, , latitude, longitude] of getPlacesWithVisibleName(map, places)) {
      createNameMarker(placeName, L.latLng(latitude, longitude)).addTo(nameMarkers);
    }
  };
  updateNameMarkers();
  map.on('moveend', updateNameMarkers);
}

class Grid extends L.GridLayer {
  protected createTile() {
    const tile = document.createElement('div');
    tile.style.boxShadow = `inset 1px 1px ${colors.grid}`;
    return tile;
  }
}

/** The space for the name of a place, in pixels. */
const nameSize = L.point(120, 30);

/** Returns the places near the visible area, except places whose name would overlap another name. */
function getPlacesWithVisibleName(map: L.Map, places: Place[]): Place[] {
  const nearbyArea = map.getBounds().pad(0.5);
  const selectedPlaces: Place[] = [];
  const selectedPoints: L.Point[] = [];
  for (const place of places) {
    const [, , latitude, longitude] = place;
    if (!nearbyArea.contains([latitude, longitude])) continue;
    const point = map.latLngToContainerPoint([latitude, longitude]);
    const overlapsEarlierName = selectedPoints.some((selectedPoint) => areNamesOverlapping(point, selectedPoint));
    if (overlapsEarlierName) continue;
    selectedPlaces.push(place);
    selectedPoints.push(point);
  }
  return selectedPlaces;
}

const areNamesOverlapping = (a: L.Point, b: L.Point) =>
  Math.abs(a.x - b.x) < nameSize.x && Math.abs(a.y - b.y) < nameSize.y;

function createNameMarker(placeName: string, position: L.LatLng) {
  const element = document.createElement('div');
  element.textContent = placeName;
  element.ariaHidden = 'true';
  Object.assign(element.style, { textAlign: 'center', lineHeight: '14px', color: Theme.Colors.brand.gray600 });
  // Centres the name below the place, at a distance of 4 pixels.
  const iconAnchor = L.point(nameSize.x / 2, -4);
  const icon = L.divIcon({ html: element, className: '', iconSize: nameSize, iconAnchor });
  return L.marker(position, { icon, interactive: false, keyboard: false });
}
