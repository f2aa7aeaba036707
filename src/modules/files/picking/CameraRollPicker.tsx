/*
 * Renders a screen that alternates between a grid and a preview, with all state held by
 * `useCameraRoll`. The grid starts with a camera tile, followed by the earlier images. Taking a
 * photo or pressing an image sets `selectedImage`, which swaps the grid for the preview; the
 * preview's buttons then attach that image or replace it.
 */
import Camera from '@tabler/icons/outline/camera.svg';
import { Image } from 'expo-image';
import { FlatList, StyleSheet, View } from 'react-native';

import { ActivityIndicator } from '@/components/busy/ActivityIndicator';
import { Touchable } from '@/components/buttons/Touchable';
import { Theme } from '@/components/theme/Theme';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { Viewfinder } from '@/platform/pictures/Viewfinder';
import { Language } from '@/texts/Language';

import { GalleryCameraMicPermissions } from '../components/GalleryCameraMicPermissions';
import { PickedPreview } from './PickedPreview';
import { useCameraRoll } from './useCameraRoll';

/** Lets the patient take a photo, or select an image of an ID that was uploaded earlier. */
export function CameraRollPicker({ route: { params } }: ScreenProps<'Flow__Selectors/CameraRoll'>) {
  const cameraRoll = useCameraRoll(params);
  const { selectedImage, isCameraOnly } = cameraRoll;
  // Only an image of origin `cloud` gets `backTitle`; `camera` and `initialValue` get
  // `retakeTitle`. The button calls `replaceSelectedImage` in each case, and that function looks
  // at the origin again.
  const backTitle = Language.get('txt109');
  const retakeTitle = Language.get('txt112');
  // With `isCameraOnly`, `useCameraRoll` opens the phone's camera app immediately, so the screen stays empty.
  const shouldShowGrid = !selectedImage && !isCameraOnly;
  // The permission component stays mounted in each state, because it reports to
  // `setHasPermission`, and the hook won't open the camera until that has been set to true.
  return (
    <PlainScreen
      ready
      disableScroll
      showTopBarBuffer
      title={params.title}
      onPress={cameraRoll.handleBack}
      showLoading={cameraRoll.isBusy}
      loadingScreenType="inner"
    >
      <GalleryCameraMicPermissions onPermissionChange={cameraRoll.setHasPermission} />
      {selectedImage && (
        <PickedPreview
          uri={selectedImage.file.uri}
          secondaryTitle={selectedImage.origin === 'cloud' ? backTitle : retakeTitle}
          onPressSecondary={cameraRoll.replaceSelectedImage}
          onAttach={cameraRoll.attachSelectedImage}
        />
      )}
      {shouldShowGrid && <ImageGrid {...cameraRoll} />}
    </PlainScreen>
  );
}

/**
 * Marks the camera's place in the list data, and serves as its key too. The literal type lets
 * `tile === cameraTile` tell the marker from an image, so that `tile.uploadid` and `tile.uri`
 * type-check in the other branch.
 */
const cameraTile = 'LiveView' as const;

function ImageGrid(cameraRoll: ReturnType<typeof useCameraRoll>) {
  // The camera tile takes index 0, so the first image is labelled `Picture 1`. While a photo is
  // being taken, both kinds of tile are disabled and the viewfinder is unmounted; without
  // permission the tile shows just the icon, and pressing it leads to the settings.
  const { identityCards, isLoading, hasPermission, isTakingPhoto, openCamera, selectIdentityCard } = cameraRoll;
  return (
    <FlatList
      data={[cameraTile, ...identityCards]}
      numColumns={3}
      ListFooterComponent={isLoading ? <ActivityIndicator showLogo={false} /> : undefined}
      keyExtractor={(tile) => (tile === cameraTile ? tile : `${tile.uploadid}`)}
      renderItem={({ item: tile, index }) => (
        <View style={styles.cell}>
          {tile === cameraTile ? (
            <Touchable
              aria-label="Camera"
              disabled={isTakingPhoto}
              onPress={() => openCamera()}
              style={styles.cameraTile}
            >
              {hasPermission && !isTakingPhoto && <Viewfinder />}
              <View>
                <Camera width={44} height={44} color={brand.white} strokeWidth={1.5} />
              </View>
            </Touchable>
          ) : (
            <Touchable
              aria-label={`Picture ${index}`}
              disabled={isTakingPhoto}
              onPress={() => selectIdentityCard(tile)}
              style={styles.imageTile}
            >
              <Image accessibilityLabel="" source={{ uri: tile.uri }} cachePolicy="memory" style={styles.imageTile} />
            </Touchable>
          )}
        </View>
      )}
    />
  );
}

/**
 * `ImageGrid` reads this only when it renders, after the whole module has run. `styles` reads it
 * immediately, so it has to stay above `styles`.
 */
const { brand } = Theme.Colors;

/**
 * A cell's width of a third has to match `numColumns={3}`. The aspect ratio makes it square, and
 * the padding of 1 leaves 2 between neighbouring tiles.
 */
const styles = StyleSheet.create({
  cell: { width: '33.33%', aspectRatio: 1, padding: 1 },
  imageTile: { flex: 1, backgroundColor: brand.gray10 },
  cameraTile: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: brand.primary },
});
