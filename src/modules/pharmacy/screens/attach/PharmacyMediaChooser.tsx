/*
 * Shows tiles for photos, camera and files, and sends what the patient picks to a preview screen.
 * A press on a tile goes through the permission check to `useFilePicker`, which runs the matching
 * picker, drops files that are too big and navigates on with `attachParams`. Unreadable files are
 * gathered in a flag during one pick, so that the remaining files can still be used. Navigation
 * and messages wait until this screen is focused again.
 */
import { useNavigation, useRoute } from '@react-navigation/native';
import Camera from '@tabler/icons/outline/camera.svg';
import Files from '@tabler/icons/outline/files.svg';
import Photo from '@tabler/icons/outline/photo.svg';
import { useContext, useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';

import { ShadowPanel } from '@/components/shadow/ShadowPanel';
import { Text } from '@/components/text/StyledText';
import { Theme } from '@/components/theme/Theme';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { TileDimensionsContext } from '@/core/layout/TileDimensionsProvider';
import { logCrash } from '@/core/logging/logging';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { showError, showMessage } from '@/core/snackbar/showMessage';
import {
  GalleryCameraMicPermissions,
  openPermissionSettings,
} from '@/modules/files/components/GalleryCameraMicPermissions';
import { extensionExtractor } from '@/modules/files/extensions';
import { maxPhotoSide } from '@/modules/files/picking/useUpload';
import { fileSizeChecker } from '@/modules/selectors/media/constants';
import { pickDocument, pickPhoto, pickPhotos, takePhoto } from '@/platform/pictures/pickers';
import type { PickedFile } from '@/platform/pictures/pickers.types';
import { Language } from '@/texts/Language';

import { type AttachParams, ScreenNames } from '../../routeNames';

/**
 * `Option` is derived from these IDs, so a new tile also needs a picker of the same name in
 * `useFilePicker`.
 */
const optionsData = [
  { id: 'photos', title: 'Photos', Icon: Photo },
  { id: 'camera', title: 'Camera', Icon: Camera },
  { id: 'files', title: 'Files', Icon: Files },
] as const;

type Option = (typeof optionsData)[number]['id'];

export function PharmacyMediaChooser({ attachParams }: { attachParams: AttachParams }) {
  /** Undefined until the permissions are checked. */
  const [hasPermission, setHasPermission] = useState<boolean>();
  const pickFiles = useFilePicker(attachParams);
  // Until the column count is known, no tiles are rendered, because their width is a share of the
  // row: two columns give 50% each.
  const columnCount = useContext(TileDimensionsContext)?.maxColumns;
  const openOption = (option: Option) => {
    // Compares with false on purpose: while the permission is still undefined, the camera picker
    // is opened as usual. Photos and files do not depend on this permission.
    const isCameraBlocked = option === 'camera' && hasPermission === false;
    if (isCameraBlocked) return openPermissionSettings();
    return pickFiles(option);
  };

  return (
    <>
      <GalleryCameraMicPermissions onPermissionChange={setHasPermission} />
      <ScrollView contentContainerStyle={styles.grid}>
        {!!columnCount &&
          optionsData.map(({ id, title, Icon }) => (
            <View key={id} style={[styles.cell, { width: `${100 / columnCount}%` }]}>
              <ShadowPanel onPress={() => openOption(id)} style={styles.tile}>
                <Icon aria-hidden width="50%" height="50%" color={Theme.Colors.brand.primary} strokeWidth={1} />
                <Text xClass={['Body2', 'textCenter']}>{title}</Text>
              </ShadowPanel>
            </View>
          ))}
      </ScrollView>
    </>
  );
}

/** Returns a function that lets the patient take a photo or pick files, and then opens a preview. */
function useFilePicker(attachParams: AttachParams) {
  const navigation = useNavigation();
  const route = useRoute();
  const isForSelectedItems = !!attachParams.basketItemIDs?.length;
  const isReplacingPrescription = !!attachParams.replace;
  // Selected basket items or a replacement take one prescription, so the photo picker then allows
  // a single photo.
  const isSingleFile = isForSelectedItems || isReplacingPrescription;
  const pickers = {
    // `pickPhotos` reports each unreadable photo through the callback and still returns the
    // others. A single photo has no such remainder, so its failure arrives as a rejection.
    photos: (onUnreadable: (error: unknown) => void) =>
      isSingleFile ? pickPhoto(maxPhotoSide) : pickPhotos(maxPhotoSide, onUnreadable),
    camera: () => takePhoto(maxPhotoSide),
    files: pickDocument,
  };

  function openPreview(pickedFiles: PickedFile[], hasUnreadableFiles: boolean) {
    const acceptedFiles = pickedFiles.filter(({ size }) => fileSizeChecker(size));
    const [firstFile] = acceptedFiles;
    // If no file is small enough, the dialog is the only feedback, even if other files were
    // unreadable.
    if (!firstFile) return navigation.navigate('Modal__FileSizeExceeded');

    const hasTooBigFiles = acceptedFiles.length < pickedFiles.length;
    // The false entries are filtered out, so the text names one reason or joins both as "too big
    // or unreadable".
    const removalReasons = [hasTooBigFiles && 'too big', hasUnreadableFiles && 'unreadable'].filter(Boolean);
    if (removalReasons.length > 0) {
      const message = `Some files have been removed for being ${removalReasons.join(' or ')}`;
      showMessage({ type: 'default', message });
    }
    // The preview takes two shapes of params. Three picked files of which one is too big give a
    // `filesArray` of two; two picked files of which one is too big give `data` and `extension`.
    // The extension comes from the URI if the file has no name.
    const fileParams =
      acceptedFiles.length > 1
        ? { filesArray: acceptedFiles }
        : { data: firstFile, extension: extensionExtractor(firstFile.name || firstFile.uri) };
    navigation.navigate(ScreenNames.FileSelectorPreviewScreen, { ...attachParams, ...fileParams });
  }

  const [pickFiles] = useAsyncAction(async (option: Option) => {
    const logError = logCrash('FilePicker', option === 'files' ? 'filepicker' : 'imagepicker');
    let hasUnreadableFiles = false;
    const handleUnreadableFile = (error: unknown) => {
      hasUnreadableFiles = true;
      logError(error);
    };
    // The handler returns nothing, so a rejected picker continues below with an empty list and the
    // flag set.
    const result = await pickers[option](handleUnreadableFile).catch(handleUnreadableFile);
    // A picker returns one file, a list of files, or nothing if the patient cancels.
    const pickedFiles = [result ?? []].flat();

    const isFocused = await waitUntilFocusedOrClosed(route);
    if (!isFocused) return;
    // An empty result without unreadable files means that the patient cancelled, and needs no
    // message.
    if (pickedFiles.length > 0) openPreview(pickedFiles, hasUnreadableFiles);
    else if (hasUnreadableFiles) showError(Language.get('txt293'));
  });
  return pickFiles;
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', padding: 15 },
  cell: { padding: 5 },
  tile: { width: '100%', aspectRatio: 1, alignItems: 'center', justifyContent: 'center', gap: 5 },
});
