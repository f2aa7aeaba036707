/*
 * Renders a screen with three states: tiles to choose a source from, a list of cloud files, and a
 * preview of the picked file. `useMediaChooser` holds the state, while the functions here derive
 * the title and the content from it. Picking from a source leads to the preview and its attach
 * button, whereas pressing a cloud file returns it directly. The top bar, the preview's second
 * button and the button below the cloud files share `handleBack`.
 */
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
import { loadErrorMessage } from './storedFiles';
import { useMediaChooser } from './useMediaChooser';

/**
 * Derived from the hook, so that the props follow when its result changes.
 */
type Chooser = ReturnType<typeof useMediaChooser>;
type ChooserProps = { chooser: Chooser; params: MediaChooserParams };

export function MediaChooser({ route: { params } }: ScreenProps<'Flow__Selectors/MediaChooser'>) {
  const chooser = useMediaChooser(params);
  // `getTitle` and `renderContent` are called as plain functions with the same `chooser`, so the
  // title and the content can't come from different states. They must not call hooks
  // conditionally, as they run as part of this component.
  return (
    <PlainScreen
      ready
      disableScroll
      showTopBarBuffer
      title={getTitle({ chooser, params })}
      onPress={chooser.handleBack}
      showLoading={chooser.isBusy}
      loadingScreenType="inner"
    >
      <GalleryCameraMicPermissions onPermissionChange={chooser.setHasPermission} />
      {renderContent({ chooser, params })}
    </PlainScreen>
  );
}

/**
 * Checks the cloud list before the picked file, in the same order as `renderContent`; a different
 * order could put the wrong title above the content. An empty `params.title` also falls back to
 * `Upload File`.
 */
function getTitle({ chooser, params }: ChooserProps): string {
  if (chooser.cloud.isOpen) return 'Cloud Files';
  return chooser.pickedFile ? params.title || 'Upload File' : 'Choose Source';
}

function renderContent({ chooser, params }: ChooserProps) {
  const { ready, pickedFile, cloud: cloudFiles, handleBack } = chooser;
  if (cloudFiles.isOpen) return <CloudFiles {...chooser} />;
  // The name is passed along because the preview uses its extension to decide between a picture, a
  // video still and plain text.
  if (pickedFile) {
    return (
      <PickedPreview
        uri={pickedFile.uri}
        name={pickedFile.name}
        secondaryTitle={Language.get('txt109')}
        onPressSecondary={handleBack}
        onAttach={chooser.attachPickedFile}
      />
    );
  }
  return (
    <ScreenBody ready={ready}>
      <Sources chooser={chooser} params={params} />
    </ScreenBody>
  );
}

/**
 * The array order is the order on the screen. `iconScale` is the icon's size as a fraction of the
 * tile, and `as const` keeps the ids literal for `openSource`.
 */
const sources = [
  { id: 'PHOTOS', title: 'Photos', Icon: Photo, iconScale: 0.6 },
  { id: 'CAMERA', title: 'Camera', Icon: Camera, iconScale: 0.48 },
  { id: 'FILES', title: 'Files', Icon: Files, iconScale: 0.5 },
  { id: 'CLOUD', title: 'Cloud', Icon: Cloud, iconScale: 0.5 },
] as const;

const minTileWidth = 150;
/** On a narrower screen, two columns only fit with smaller margins. */
const minWidthForNormalMargins = 355;
/**
 * Two tiles with these margins need 2 × 150 + 15 + 2 × 20 = 355, which is the threshold above.
 * With the small margins, 2 × 150 + 8 + 2 × 6 = 320 is enough.
 */
const normalMargins = { padding: 20, gap: 15 };
const smallMargins = { padding: 6, gap: 8 };

function Sources({ chooser, params }: ChooserProps) {
  const { width } = useWindowDimensions();
  const { padding, gap } = width < minWidthForNormalMargins ? smallMargins : normalMargins;
  const availableWidth = width - 2 * padding;
  // Rounded down because a row that is even a fraction too wide would wrap its last tile. For
  // example, a width of 375 leaves 335 between the margins, so two tiles with a gap of 15 can be
  // 160 wide at most.
  const tileSize = Math.floor(calculateMaxColumns(availableWidth, [minTileWidth], gap).columnTileWidth);

  // Hides the cloud in addition to whatever the caller excludes. With a `channelid` and
  // `excludedOptions: ['FILES']`, only Photos and Camera remain.
  const isCloudHidden = !!params.channelid || !!params.testMode;
  const visibleSources = sources.filter(({ id }) => {
    const isExcluded = params.excludedOptions?.includes(id) || (id === 'CLOUD' && isCloudHidden);
    return !isExcluded;
  });
  // An icon's stroke grows with its drawn size, so dividing by `iconScale` gives all icons lines
  // of equal thickness: about 0.83 at scale 0.6 and 1.04 at 0.48. The box around each icon is 0.6
  // of the tile, the largest scale, so that the titles line up.
  return (
    <View style={[styles.sources, { padding, gap }]}>
      {visibleSources.map(({ id, title, Icon, iconScale }) => (
        <ShadowPanel
          key={id}
          disabled={chooser.isPicking}
          onPress={() => chooser.openSource(id)}
          style={[styles.source, { width: tileSize, height: tileSize }]}
        >
          <View style={[styles.icon, { height: tileSize * 0.6 }]}>
            <Icon
              width={tileSize * iconScale}
              height={tileSize * iconScale}
              color={brand.primary}
              strokeWidth={0.5 / iconScale}
            />
          </View>
          <Text xClass="Body2">{title}</Text>
        </ShadowPanel>
      ))}
    </View>
  );
}

function CloudFiles({ cloud: { files, isLoading, hasFailed }, returnFile, handleBack }: Chooser) {
  // Stays hidden while the list is loading, so that the patient doesn't read that there is nothing
  // before the answer has arrived. After a failure, the error takes the place of the usual text.
  const emptyText = (
    <Text xClass={['Body1', 'gray400', 'textCenter']} style={styles.emptyText}>
      {hasFailed ? loadErrorMessage : "Hmm, there's nothing to show."}
    </Text>
  );
  // A file without a name is labelled by its position, starting with `File 1`. Keys are positions
  // too, so they remain unique even if two files share an id.
  return (
    <>
      <FlatList
        data={files}
        numColumns={4}
        keyExtractor={(_, index) => `_${index}`}
        contentContainerStyle={styles.grid}
        ListEmptyComponent={isLoading ? undefined : emptyText}
        renderItem={({ item: file, index }) => (
          <View style={styles.cell}>
            <FilePreview
              uploadid={file.uploadid}
              uri={file.url}
              label={file.filename || `File ${index + 1}`}
              onPress={() => returnFile(file)}
            />
          </View>
        )}
      />
      <BottomBar>
        <Button aria-label="Add a file" xClass="circleBig" style={styles.addButton} onPress={handleBack}>
          <CirclePlus width={30} height={30} color={brand.white} />
        </Button>
      </BottomBar>
    </>
  );
}

const { brand } = Theme.Colors;

/**
 * The grid's bottom padding lets the last row scroll clear of the bottom bar. A cell's width of
 * 25% has to match `numColumns={4}`.
 */
const styles = StyleSheet.create({
  sources: { flexDirection: 'row', flexWrap: 'wrap' },
  source: { alignItems: 'center', justifyContent: 'center', margin: 0, padding: 0 },
  icon: { justifyContent: 'center' },
  grid: { paddingBottom: BottomBarHeight },
  cell: { width: '25%', aspectRatio: 1, padding: 1 },
  emptyText: { margin: 40 },
  addButton: { height: 50 },
});
