import Pin from '@tabler/icons/filled/map-pin.svg';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Theme } from '@/components/theme/Theme';
import { BottomTabbedActivityLoader } from '@/components/widgets/ActivityLoaderScreen';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { MapView } from '@/platform/map/MapView';
import { streetSpans } from '@/platform/map/types';

import { LocationNote } from './LocationNote';
import { SNACKBAR_HOST, useMapLocation } from './useMapLocation';

/** The map moves under a pin that stays at its centre. */
export function MapLocation({ route }: ScreenProps<'Flow__Selectors/MapLocation'>) {
  const { place, mapReady, searching, mustMove, map, ...actions } = useMapLocation(route.params ?? {});
  const { address, city, coordinates } = place;
  return (
    <PlainScreen
      title="Pin Location"
      topBarType="default"
      disableScroll
      ready
      lastComponentFloating={false}
      lastComponent={
        <BottomButton
          onlyPrimary
          primaryTitle="Select"
          primaryDisabled={searching}
          onPressPrimary={actions.onPrimaryPress}
        />
      }
    >
      {mapReady ? (
        <View style={styles.map}>
          <MapView
            ref={map}
            initialRegion={{ ...coordinates, ...streetSpans }}
            showsUserLocation
            onRegionChange={actions.onRegionChange}
            onRegionChangeComplete={actions.onRegionChangeComplete}
            onPress={actions.handlePress}
          />
          <View aria-hidden style={styles.pin}>
            <Pin width={50} height={50} color={Theme.Colors.brand.crimson} />
          </View>
        </View>
      ) : (
        <BottomTabbedActivityLoader />
      )}
      <SnackbarConsumer id={SNACKBAR_HOST} position="top">
        <View style={styles.note}>
          <LocationNote
            isLoading={searching && !mustMove}
            address={address || `Longitude: ${coordinates.longitude}`}
            city={mustMove ? 'Move the map to your location.' : city || `Latitude: ${coordinates.latitude}`}
          />
        </View>
      </SnackbarConsumer>
    </PlainScreen>
  );
}

const styles = StyleSheet.create({
  map: { flex: 1 },
  // Its tip touches the centre.
  pin: { position: 'absolute', top: '50%', left: '50%', marginTop: -45.5, marginLeft: -25, pointerEvents: 'none' },
  note: { padding: 20 },
});
