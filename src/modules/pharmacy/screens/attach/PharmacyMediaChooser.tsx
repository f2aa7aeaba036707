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
import { waitForFocus } from '@/core/navigation/waitForFocus';
import { showError, showMessage } from '@/core/snackbar/showMessage';
import { GalleryCameraMicPermissions, managePermissions } from '@/modules/files/components/GalleryCameraMicPermissions';
import { extensionExtractor } from '@/modules/files/extensions';
import { maxPhotoSide } from '@/modules/files/picking/handOver';
import { fileSizeChecker } from '@/modules/selectors/media/constants';
import { pickDocument, pickPhoto, pickPhotos, takePhoto } from '@/platform/pictures/pickers';
import type { PickedFile } from '@/platform/pictures/pickers.types';
import { Language } from '@/texts/Language';

import { type AttachParams, ScreenNames } from '../../routeNames';

const optionsData = [
  { id: 'photos', title: 'Photos', Drawing: Photo },
  { id: 'camera', title: 'Camera', Drawing: Camera },
  { id: 'files', title: 'Files', Drawing: Files },
] as const;

type Option = (typeof optionsData)[number]['id'];

export function PharmacyMediaChooser({ purpose }: { purpose: AttachParams }) {
  const [hasPermission, setHasPermission] = useState<boolean>();
  const pick = usePick(purpose);
  const columns = useContext(TileDimensionsContext)?.maxColumns;
  const choose = (option: Option) =>
    option === 'camera' && hasPermission === false ? managePermissions() : pick(option);

  return (
    <>
      <GalleryCameraMicPermissions onPermissionChange={setHasPermission} />
      <ScrollView contentContainerStyle={styles.grid}>
        {!!columns &&
          optionsData.map(({ id, title, Drawing }) => (
            <View key={id} style={[styles.cell, { width: `${100 / columns}%` }]}>
              <ShadowPanel onPress={() => choose(id)} style={styles.tile}>
                <Drawing aria-hidden width="50%" height="50%" color={Theme.Colors.brand.primary} strokeWidth={1} />
                <Text xClass={['Body2', 'textCenter']}>{title}</Text>
              </ShadowPanel>
            </View>
          ))}
      </ScrollView>
    </>
  );
}

function usePick(purpose: AttachParams) {
  const navigation = useNavigation();
  const route = useRoute();
  // Waiting items move into one prescription, and one file takes another's place.
  const takesOne = !!purpose.basketItemIDs?.length || !!purpose.replace;
  const pickers = {
    photos: (onUnreadable: (failure: unknown) => void) =>
      takesOne ? pickPhoto(maxPhotoSide) : pickPhotos(maxPhotoSide, onUnreadable),
    camera: () => takePhoto(maxPhotoSide),
    files: pickDocument,
  };

  function handOver(picked: PickedFile[], hasUnreadable: boolean) {
    const filesArray = picked.filter(({ size }) => fileSizeChecker(size));
    const [data] = filesArray;
    if (!data) return navigation.navigate('Modal__FileSizeExceeded');
    const faults = [filesArray.length < picked.length && 'too big', hasUnreadable && 'unreadable'].filter(Boolean);
    if (faults.length) {
      const message = `Some files have been removed for being ${faults.join(' or ')}`;
      showMessage({ type: 'default', message });
    }
    const files =
      filesArray.length > 1 ? { filesArray } : { data, extension: extensionExtractor(data.name || data.uri) };
    navigation.navigate(ScreenNames.FileSelectorPreviewScreen, { ...purpose, ...files });
  }

  const [pick] = useAsyncAction(async (option: Option) => {
    const report = logCrash('FilePicker', option === 'files' ? 'filepicker' : 'imagepicker');
    let hasUnreadable = false;
    const onUnreadable = (failure: unknown) => {
      hasUnreadable = true;
      report(failure);
    };
    const picked = [(await pickers[option](onUnreadable).catch(onUnreadable)) ?? []].flat();
    if (!(await waitForFocus(route))) return;
    if (picked.length) handOver(picked, hasUnreadable);
    else if (hasUnreadable) showError(Language.get('txt293'));
  });
  return pick;
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', padding: 15 },
  cell: { padding: 5 },
  tile: { width: '100%', aspectRatio: 1, alignItems: 'center', justifyContent: 'center', gap: 5 },
});
