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

/** A new photo, or one of the ID pictures that the account has sent before. */
export function CameraRollPicker({ route: { params } }: ScreenProps<'Flow__Selectors/CameraRoll'>) {
  const roll = useCameraRoll(params);
  const { picked } = roll;
  return (
    <PlainScreen
      ready
      disableScroll
      showTopBarBuffer
      title={params.title}
      onPress={roll.back}
      showLoading={roll.isCovered}
      loadingScreenType="inner"
    >
      <GalleryCameraMicPermissions onPermissionChange={roll.setHasPermission} />
      {picked ? (
        <PickedPreview
          uri={picked.file.uri}
          secondaryTitle={Language.get(picked.from === 'cloud' ? 'txt109' : 'txt112')}
          onPressSecondary={roll.retake}
          onAttach={roll.attach}
        />
      ) : (
        !roll.isCameraOnly && <Roll {...roll} />
      )}
    </PlainScreen>
  );
}

const liveView = 'LiveView' as const;

function Roll({ images, isLoading, hasPermission, isTaking, openCamera, select }: ReturnType<typeof useCameraRoll>) {
  return (
    <FlatList
      data={[liveView, ...images]}
      numColumns={3}
      ListFooterComponent={isLoading ? <ActivityIndicator showLogo={false} /> : undefined}
      keyExtractor={(item) => (item === liveView ? item : `${item.uploadid}`)}
      renderItem={({ item, index }) => (
        <View style={styles.cell}>
          {item === liveView ? (
            <Touchable aria-label="Camera" disabled={isTaking} onPress={() => openCamera()} style={styles.camera}>
              {hasPermission && !isTaking && <Viewfinder />}
              <View>
                <Camera width={44} height={44} color={brand.white} strokeWidth={1.5} />
              </View>
            </Touchable>
          ) : (
            <Touchable
              aria-label={`Picture ${index}`}
              disabled={isTaking}
              onPress={() => select(item)}
              style={styles.tile}
            >
              <Image accessibilityLabel="" source={{ uri: item.uri }} cachePolicy="memory" style={styles.tile} />
            </Touchable>
          )}
        </View>
      )}
    />
  );
}

const { brand } = Theme.Colors;

const styles = StyleSheet.create({
  cell: { width: '33.33%', aspectRatio: 1, padding: 1 },
  tile: { flex: 1, backgroundColor: brand.gray10 },
  camera: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: brand.primary },
});
