import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { MapView } from '@/platform/map/MapView';
import { streetSpans } from '@/platform/map/types';

import type { MapViewerModifier, MapViewerParams } from '../types';

const Modifiers: Record<NonNullable<MapViewerParams['mapViewerType']>, () => MapViewerModifier> = {
  HPBranchInfo: () => require('@/modules/labs/modifiers/HPBranchMapViewerInfo').HPBranchMapViewerInfo,
};

/** One place on a map. What stands around it depends on what kind of place it is. */
export function MapViewer({ route: { params = {} } }: ScreenProps<'Flow__Viewers/MapViewer'>) {
  const { data, mapViewerType } = params;
  const point = { latitude: Number(data?.latitude) || 0, longitude: Number(data?.longitude) || 0 };
  const around = mapViewerType && Modifiers[mapViewerType]?.()(params);
  return (
    <PlainScreen ready disableScroll topBarType="default" title="View Location" {...around}>
      <MapView initialRegion={{ ...point, ...streetSpans }} marker={point} />
    </PlainScreen>
  );
}
