import { useEffect, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button } from '@/components/buttons/Button';
import { Text } from '@/components/text/StyledText';

import type { MapControl, MapViewProps } from './types';

/** A map that fills its parent. */
export function MapView(props: MapViewProps) {
  const box = useRef<HTMLDivElement>(null);
  const map = useRef<MapControl>(undefined);
  const latest = useRef(props);
  latest.current = props;
  const [hasFailed, setHasFailed] = useState(false);

  useImperativeHandle(props.ref, () => ({ animateTo: (...move) => map.current?.animateTo(...move) }));

  useEffect(() => {
    if (hasFailed) return;
    const closing = new AbortController();
    import('./leaflet/openMap')
      .then(async ({ openMap }) => {
        if (box.current) map.current = await openMap(box.current, latest, closing.signal);
      })
      .catch(() => setHasFailed(true));
    return () => closing.abort();
  }, [hasFailed]);

  if (hasFailed) {
    return (
      <View style={[styles.frame, styles.failure]}>
        <Text role="alert" xClass="error">
          Failed to load the map
        </Text>
        <Button xClass="btn004Blue" title="Retry" onPress={() => setHasFailed(false)} />
      </View>
    );
  }
  return (
    <View style={styles.frame}>
      <div ref={box} role="application" aria-label="Map" style={{ position: 'absolute', inset: 0 }} />
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flex: 1 },
  failure: { alignItems: 'center', gap: 10, paddingTop: 40 },
});
