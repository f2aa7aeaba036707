/*
 * Draws the map under a fixed pin, a note with the address, and the "Select" button, while
 * `useMapLocation` holds the state. Map events go to the hook's handlers, which store the new
 * coordinates and look up the address, and the changed `location` comes back as the note's text.
 * The map is mounted once the initial search has ended, so `initialRegion` gets the coordinates
 * which that search found, or the starting ones if it failed.
 */
import Pin from '@tabler/icons/filled/map-pin.svg';
import { StyleSheet, View } from 'react-native';

import { BottomButton } from '@/components/bottom/BottomButton';
import { Theme } from '@/components/theme/Theme';
import { BottomTabbedActivityLoader } from '@/components/widgets/ActivityLoaderScreen';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { SnackbarConsumer } from '@/core/snackbar/SnackbarConsumer';
import { MapView } from '@/platform/map/MapView';
import { streetLevelZoom } from '@/platform/map/types';

import { LocationNote } from './LocationNote';
import { SNACKBAR_HOST, useMapLocation } from './useMapLocation';

/**
 * A map on which the patient selects a location. The pin always stays in the center of the screen, and the patient
 * moves the map below it.
 */
export function MapLocation({ route }: ScreenProps<'Flow__Selectors/MapLocation'>) {
  const { location, isMapReady, isSearching, mustMoveMap, mapRef, ...actions } = useMapLocation(route.params ?? {});
  const { address, city, coordinates } = location;
  // `||` also replaces an empty string, which the hook stores when a point has no address or the
  // lookup failed. For the default point in Manila, the text would be "Longitude: 120.984222".
  const addressText = address || `Longitude: ${coordinates.longitude}`;
  const cityText = city || `Latitude: ${coordinates.latitude}`;

  // After a failed initial search, `isSearching` stays true, so the button remains disabled until
  // the patient moves the map and the address lookup ends.
  const selectButton = (
    <BottomButton
      onlyPrimary
      primaryTitle="Select"
      primaryDisabled={isSearching}
      onPressPrimary={actions.returnLocation}
    />
  );
  return (
    <PlainScreen
      title="Pin Location"
      topBarType="default"
      disableScroll
      ready
      lastComponentFloating={false}
      lastComponent={selectButton}
    >
      {isMapReady ? (
        <View style={styles.map}>
          <MapView
            ref={mapRef}
            initialRegion={{ ...coordinates, ...streetLevelZoom }}
            showsUserLocation
            onRegionChange={actions.handleRegionChange}
            onRegionChangeComplete={actions.handleRegionChangeComplete}
            onPress={actions.handleMapPress}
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
            isLoading={isSearching && !mustMoveMap}
            address={addressText}
            city={mustMoveMap ? 'Move the map to your location.' : cityText}
          />
        </View>
      </SnackbarConsumer>
    </PlainScreen>
  );
}

/**
 * The left margin is half the pin's width of 50, so a different icon size needs different margins.
 */
const styles = StyleSheet.create({
  map: { flex: 1 },
  // The tip of the pin is in the center of the map.
  pin: { position: 'absolute', top: '50%', left: '50%', marginTop: -45.5, marginLeft: -25, pointerEvents: 'none' },
  note: { padding: 20 },
});
