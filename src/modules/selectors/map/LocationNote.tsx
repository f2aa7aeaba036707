import Pin from '@tabler/icons/outline/map-pin.svg';
import { StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { LiveRegion } from '@/components/text/LiveRegion';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';

type Props = { isLoading: boolean; address: string; city: string };

/** Shows the address of the pin on the map. */
export function LocationNote({ isLoading, address, city }: Props) {
  return (
    <ShadowPanel style={styles.panel}>
      <View style={styles.icon}>
        {isLoading ? (
          <ActivityIndicator showLogo={false} />
        ) : (
          <Pin aria-hidden width={28} height={28} color={Theme.Colors.brand.primary} />
        )}
      </View>
      <LiveRegion aria-busy={isLoading} style={[styles.address, isLoading && styles.faded]}>
        <Text xClass="Title3" numberOfLines={1}>
          {address}
        </Text>
        {!!city && (
          <Text xClass="Body3" numberOfLines={1}>
            {city}
          </Text>
        )}
      </LiveRegion>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  panel: { flexDirection: 'row', alignItems: 'center', gap: 10, padding: 15 },
  icon: { width: 36, height: 36, alignItems: 'center', justifyContent: 'center' },
  address: { flex: 1, gap: 2 },
  faded: { opacity: 0.7 },
});
