import { useImperativeHandle, useRef } from 'react';
import NativeMap, { Marker, PROVIDER_GOOGLE } from 'react-native-maps';

import type { MapViewProps } from './types';

const fillParent = { flex: 1 };

export function MapView({ ref, marker, onPress, ...props }: MapViewProps) {
  const mapRef = useRef<NativeMap>(null);
  useImperativeHandle(ref, () => ({
    animateTo: (center, milliseconds) => mapRef.current?.animateCamera({ center }, { duration: milliseconds }),
  }));
  return (
    <NativeMap
      {...props}
      ref={mapRef}
      provider={PROVIDER_GOOGLE}
      accessibilityLabel="Map"
      style={fillParent}
      onPress={({ nativeEvent: { coordinate } }) => {
        if (coordinate) onPress?.(coordinate);
      }}
      // For a press on a shop or another named place, the map doesn't call `onPress`.
      onPoiClick={({ nativeEvent: { coordinate } }) => onPress?.(coordinate)}
    >
      {marker && <Marker coordinate={marker} />}
    </NativeMap>
  );
}
