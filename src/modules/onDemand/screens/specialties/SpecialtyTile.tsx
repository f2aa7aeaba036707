import { useNavigation } from '@react-navigation/native';
import { Image } from 'expo-image';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { logEvent } from '@/core/logging/logging';

import type { ODSpecialty } from '../../available/flag';
import type { ODCategory } from '../../available/OnDemandContextProvider';
import { Faces } from '../../components/Faces';
import { ScreenNames } from '../../routeNames';

export function SpecialtyTile({
  specialty,
  refreshing,
  hasFailed,
  lastFetch,
  hits = [],
}: ODCategory & { specialty: ODSpecialty }) {
  const navigation = useNavigation();
  // After a failure what is known stays while it is tried again.
  const isLoading = hasFailed ? refreshing && !lastFetch : refreshing || !lastFetch;
  const open = () => {
    logEvent('OnDemand__CardSelect')({ id: specialty.odBookingID });
    navigation.navigate(ScreenNames.Results, { selectedID: specialty.id });
  };
  return (
    <ShadowPanel onPress={open} style={styles.tile}>
      <Image
        accessibilityLabel=""
        source={specialty.imageURL}
        contentFit="contain"
        style={[styles.picture, !hits.length && specialty.imageStyle]}
      />
      <Text xClass={['Body1', 'textCenter']}>{specialty.title}</Text>
      <View style={styles.state}>
        {isLoading ? (
          <View style={[styles.pill, styles.pale]}>
            <ActivityIndicator aria-label="Loading" size={16} color="#B4B4B4" />
          </View>
        ) : hits.length ? (
          <Faces hits={hits.slice(0, 5)} />
        ) : lastFetch ? (
          <View style={styles.pill}>
            <Text xClass={['Label2', 'white']}>UNAVAILABLE</Text>
          </View>
        ) : null}
      </View>
    </ShadowPanel>
  );
}

const styles = StyleSheet.create({
  tile: { flexGrow: 1, alignItems: 'center', justifyContent: 'space-between', gap: 10, padding: 12 },
  picture: { width: 64, height: 64 },
  state: { height: 30, alignSelf: 'stretch', alignItems: 'center', justifyContent: 'center' },
  pill: {
    minWidth: 90,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 10,
    borderRadius: 12,
    backgroundColor: '#B4B4B4B3',
  },
  pale: { backgroundColor: '#B4B4B421' },
});
