import { useImperativeHandle, useRef } from 'react';
import NativeMap, { Marker, PROVIDER_GOOGLE } from 'react-native-maps';

import type { MapViewProps } from './types';

const fill = { flex: 1 };

/** A map that fills its parent. */
export function MapView({ ref, marker, onPress, ...props }: MapViewProps) {
  const map = useRef<NativeMap>(null);
  useImperativeHandle(ref, () => ({
    animateTo: (center, duration) => map.current?.animateCamera({ center }, { duration }),
  }));
  return (
    <NativeMap
      {...props}
      ref={map}
      provider={PROVIDER_GOOGLE}
      accessibilityLabel="Map"
      style={fill}
      onPress={({ nativeEvent }) => nativeEvent.coordinate && onPress?.(nativeEvent.coordinate)}
      onPoiClick={({ nativeEvent }) => onPress?.(nativeEvent.coordinate)}
    >
      {marker && <Marker coordinate={marker} />}
    </NativeMap>
  );
}
