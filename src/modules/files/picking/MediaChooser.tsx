import Camera from '@tabler/icons/outline/camera.svg';
import CirclePlus from '@tabler/icons/outline/circle-plus.svg';
import Cloud from '@tabler/icons/outline/cloud.svg';
import Files from '@tabler/icons/outline/files.svg';
import Photo from '@tabler/icons/outline/photo.svg';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';

import { BottomBar, BottomBarHeight } from '@/components/bottom/BottomBar';
import { Button } from '@/components/buttons/Button';
import { calculateMaxColumns } from '@/components/layout/tileWidths';
import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import type { ScreenProps } from '@/core/navigation/Route';
import { PlainScreen } from '@/core/screen/PlainScreen';
import { ScreenBody } from '@/core/screen/ScreenBody';
import type { MediaChooserParams } from '@/modules/selectors/types';
import { Language } from '@/texts/Language';

import { FilePreview } from '../components/FilePreview';
import { GalleryCameraMicPermissions } from '../components/GalleryCameraMicPermissions';
import { PickedPreview } from './PickedPreview';
import { loadingFailed } from './storedFiles';
import { useMediaChooser } from './useMediaChooser';

type Chooser = ReturnType<typeof useMediaChooser>;

/** One file for whoever asked: from the gallery, the camera, the phone's files or the account's own. */
export function MediaChooser({ route: { params } }: ScreenProps<'Flow__Selectors/MediaChooser'>) {
  const chooser = useMediaChooser(params);
  const { ready, picked, cloud, back } = chooser;
  const title = cloud.isShown ? 'Cloud Files' : picked ? params.title || 'Upload File' : 'Choose Source';

  return (
    <PlainScreen
      ready
      disableScroll
      showTopBarBuffer
      title={title}
      onPress={back}
      showLoading={chooser.isCovered}
      loadingScreenType="inner"
    >
      <GalleryCameraMicPermissions onPermissionChange={chooser.setHasPermission} />
      {cloud.isShown ? (
        <CloudFiles {...chooser} />
      ) : picked ? (
        <PickedPreview
          {...picked}
          secondaryTitle={Language.get('txt109')}
          onPressSecondary={back}
          onAttach={chooser.attach}
        />
      ) : (
        <ScreenBody ready={ready}>
          <Sources {...chooser} params={params} />
        </ScreenBody>
      )}
    </PlainScreen>
  );
}

const sources = [
  { option: 'PHOTOS', title: 'Photos', Drawing: Photo, scale: 0.6 },
  { option: 'CAMERA', title: 'Camera', Drawing: Camera, scale: 0.48 },
  { option: 'FILES', title: 'Files', Drawing: Files, scale: 0.5 },
  { option: 'CLOUD', title: 'Cloud', Drawing: Cloud, scale: 0.5 },
] as const;

function Sources({ params, choose, isPicking }: Chooser & { params: MediaChooserParams }) {
  const { width } = useWindowDimensions();
  // A small phone gives up its margins rather than the second column.
  const [padding, gap] = width < 355 ? [6, 8] : [20, 15];
  const side = Math.floor(calculateMaxColumns(width - 2 * padding, [150], gap).columnTileWidth);
  const left = [...(params.excludedOptions ?? []), (params.channelid || params.testMode) && 'CLOUD'];
  return (
    <View style={[styles.sources, { padding, gap }]}>
      {sources
        .filter(({ option }) => !left.includes(option))
        .map(({ option, title, Drawing, scale }) => (
          <ShadowPanel
            key={option}
            disabled={isPicking}
            onPress={() => choose(option)}
            style={[styles.source, { width: side, height: side }]}
          >
            <View style={[styles.drawing, { height: side * 0.6 }]}>
              <Drawing width={side * scale} height={side * scale} color={brand.primary} strokeWidth={0.5 / scale} />
            </View>
            <Text xClass="Body2">{title}</Text>
          </ShadowPanel>
        ))}
    </View>
  );
}

function CloudFiles({ cloud: { files, isLoading, hasFailed }, answer, back }: Chooser) {
  const nothing = (
    <Text xClass={['Body1', 'gray400', 'textCenter']} style={styles.nothing}>
      {hasFailed ? loadingFailed : "Hmm, there's nothing to show."}
    </Text>
  );
  return (
    <>
      <FlatList
        data={files}
        numColumns={4}
        keyExtractor={(_, index) => `_${index}`}
        contentContainerStyle={styles.grid}
        ListEmptyComponent={isLoading ? undefined : nothing}
        renderItem={({ item, index }) => (
          <View style={styles.stored}>
            <FilePreview
              uploadid={item.uploadid}
              uri={item.url}
              label={item.filename || `File ${index + 1}`}
              onPress={() => answer(item)}
            />
          </View>
        )}
      />
      <BottomBar>
        <Button aria-label="Add a file" xClass="circleBig" style={styles.add} onPress={back}>
          <CirclePlus width={30} height={30} color={brand.white} />
        </Button>
      </BottomBar>
    </>
  );
}

const { brand } = Theme.Colors;

const styles = StyleSheet.create({
  sources: { flexDirection: 'row', flexWrap: 'wrap' },
  source: { alignItems: 'center', justifyContent: 'center', margin: 0, padding: 0 },
  drawing: { justifyContent: 'center' },
  grid: { paddingBottom: BottomBarHeight },
  stored: { width: '25%', aspectRatio: 1, padding: 1 },
  nothing: { margin: 40 },
  add: { height: 50 },
});
