/*
 * Shows one place on a map at street level, with a marker on the same coordinates. The location
 * type in the route params selects a creator, which turns those params into the extra button and
 * panel. Without a type, the screen has only the map.
 */
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { MapView } from '@/platform/map/MapView';
import { streetLevelZoom } from '@/platform/map/types';

import type { MapViewerParams, MapViewerSettingsFactory } from '../types';

type LocationType = NonNullable<MapViewerParams['mapViewerType']>;

/** For each type of location, creates the button in the top bar and the panel at the bottom of the screen. */
const settingsCreators: Record<LocationType, MapViewerSettingsFactory> = {
  HPBranchInfo: (params) => require('@/modules/labs/modifiers/HPBranchMapViewerInfo').HPBranchMapViewerInfo(params),
};

export function MapViewer({ route: { params = {} } }: ScreenProps<'Flow__Viewers/MapViewer'>) {
  const { data: place, mapViewerType: locationType } = params;
  // `Number` also accepts numeric text, so '14.55' becomes 14.55. A missing or unreadable
  // coordinate gives NaN, which `|| 0` turns into 0.
  const location = { latitude: Number(place?.latitude) || 0, longitude: Number(place?.longitude) || 0 };
  const settings = locationType && settingsCreators[locationType]?.(params);
  return (
    <PlainScreen
      ready
      disableScroll
      topBarType="default"
      title="View Location"
      tailType={settings?.tailType}
      tailOnPress={settings?.tailOnPress}
      lastComponent={settings?.lastComponent}
    >
      <MapView initialRegion={{ ...location, ...streetLevelZoom }} marker={location} />
    </PlainScreen>
  );
}
