import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { MapView } from '@/platform/map/MapView';
import { streetSpans } from '@/platform/map/types';

import type { MapViewerParams, MapViewerSettingsFactory } from '../types';

const Modifiers: Record<NonNullable<MapViewerParams['mapViewerType']>, () => MapViewerSettingsFactory> = {
  HPBranchInfo: () => require('@/modules/labs/modifiers/HPBranchMapViewerInfo').HPBranchMapViewerInfo,
};

/**
 * Shows a location on a map. The modifier for `mapViewerType` contains the buttons and details for one use of this
 * screen.
 */
export function MapViewer({ route: { params = {} } }: ScreenProps<'Flow__Viewers/MapViewer'>) {
  const { data: branch, mapViewerType } = params;
  const location = { latitude: Number(branch?.latitude) || 0, longitude: Number(branch?.longitude) || 0 };
  const loadModifier = mapViewerType && Modifiers[mapViewerType];
  const createModifierProps = loadModifier?.();
  const modifierProps = createModifierProps?.(params);
  return (
    <PlainScreen ready disableScroll topBarType="default" title="View Location" {...modifierProps}>
      <MapView initialRegion={{ ...location, ...streetSpans }} marker={location} />
    </PlainScreen>
  );
}
