import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';

import type { MapControl, MapViewProps } from './types';

export function MapView(props: MapViewProps) {
  const containerRef = useRef<HTMLDivElement>(null);
  const mapRef = useRef<MapControl>(undefined);
  const latestProps = useRef(props);
  latestProps.current = props;
  const [hasFailed, setHasFailed] = useState(false);

  useImperativeHandle(props.ref, () => ({
    animateTo: (center, milliseconds) => mapRef.current?.animateTo(center, milliseconds),
  }));

  useEffect(() => {
    if (hasFailed) return;
    const unmountController = new AbortController();
    import('./leaflet/openMap')
      .then(async ({ openMap }) => {
        const container = containerRef.current;
        if (container) mapRef.current = await openMap({ container, latestProps, signal: unmountController.signal });
      })
      .catch(() => setHasFailed(true));
    return () => unmountController.abort();
  }, [hasFailed]);

  if (hasFailed) {
    return (
      <View style={[styles.container, styles.errorMessage]}>
        <Text role="alert" xClass="error">
          Failed to load the map
        </Text>
        <Button xClass="btn004Blue" title="Retry" onPress={() => setHasFailed(false)} />
      </View>
    );
  }
  return (
    <View style={styles.container}>
      <div ref={containerRef} role="application" aria-label="Map" style={{ position: 'absolute', inset: 0 }} />
    </View>
  );
}

const styles = StyleSheet.create({
  container: { flex: 1 },
  errorMessage: { alignItems: 'center', gap: 10, paddingTop: 40 },
});
