import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { MapView } from '@/platform/map/MapView';
import { streetSpans } from '@/platform/map/types';

import type { MapViewerParams, MapViewerSettingsFactory } from '../types';

const settingsFactories: Record<NonNullable<MapViewerParams['mapViewerType']>, () => MapViewerSettingsFactory> = {
  HPBranchInfo: () => require('@/modules/labs/modifiers/HPBranchMapViewerInfo').HPBranchMapViewerInfo,
};

/** Shows a location on a map. For some types of locations, the screen also has buttons and details. */
export function MapViewer({ route: { params = {} } }: ScreenProps<'Flow__Viewers/MapViewer'>) {
  const { data: branch, mapViewerType } = params;
  const location = { latitude: Number(branch?.latitude) || 0, longitude: Number(branch?.longitude) || 0 };
  const loadSettingsFactory = mapViewerType && settingsFactories[mapViewerType];
  const createSettings = loadSettingsFactory?.();
  const settings = createSettings?.(params);
  return (
    <PlainScreen ready disableScroll topBarType="default" title="View Location" {...settings}>
      <MapView initialRegion={{ ...location, ...streetSpans }} marker={location} />
    </PlainScreen>
  );
}
