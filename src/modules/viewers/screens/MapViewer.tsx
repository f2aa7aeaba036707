import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { MapView } from '@/platform/map/MapView';
import { streetLevelZoom } from '@/platform/map/types';

import type { MapViewerParams, MapViewerSettingsFactory } from '../types';

type LocationType = NonNullable<MapViewerParams['mapViewerType']>;

const screenPropsCreators: Record<LocationType, MapViewerSettingsFactory> = {
  HPBranchInfo: (params) => require('@/modules/labs/modifiers/HPBranchMapViewerInfo').HPBranchMapViewerInfo(params),
};

export function MapViewer({ route: { params = {} } }: ScreenProps<'Flow__Viewers/MapViewer'>) {
  const { data: place, mapViewerType: locationType } = params;
  const location = { latitude: Number(place?.latitude) || 0, longitude: Number(place?.longitude) || 0 };
  const additionalProps = locationType && screenPropsCreators[locationType]?.(params);
  return (
    <PlainScreen ready disableScroll topBarType="default" title="View Location" {...additionalProps}>
      <MapView initialRegion={{ ...location, ...streetLevelZoom }} marker={location} />
    </PlainScreen>
  );
}
