import { useNavigation, useRoute } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';

import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useTimer } from '@/core/hooks/useTimer';
import { logCrash } from '@/core/logging/logging';
import { waitUntilFocusedOrClosed } from '@/core/navigation/waitUntilFocusedOrClosed';
import { useQuery } from '@/core/reading/useQuery';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { type FileSource, fileSizeChecker } from '@/modules/selectors/media/constants';
import { returnSelectorResult } from '@/modules/selectors/returnSelectorResult';
import { ScreenNames } from '@/modules/selectors/routeNames';
import type { MediaChooserParams, MediaPayload } from '@/modules/selectors/types';
import { pickDocument, pickPhoto, takePhoto } from '@/platform/pictures/pickers';
import type { PickedFile } from '@/platform/pictures/pickers.types';
import { Language } from '@/texts/Language';

import { GetFiles } from '../cloud/GetFiles';
import { openPermissionSettings } from '../components/GalleryCameraMicPermissions';
import { ALL_CARD_TYPES, getStoredList } from './storedFiles';
import { createMediaResult, maxPhotoSide, useUpload } from './useUpload';

const showUnreadableFileError = () => showError(Language.get('txt293'));

const pickers = {
  PHOTOS: () => pickPhoto(maxPhotoSide).catch(showUnreadableFileError),
  CAMERA: () => takePhoto(maxPhotoSide).catch(() => undefined),
  FILES: () =>
    pickDocument().catch((failure) => {
      logCrash('FilePicker')(failure);
      showUnreadableFileError();
    }),
};

const openingDelayMs = 50;
/** If the screen opens a source immediately, such as the camera, a spinner covers the screen for this time. */
const preselectionDelayMs = 300;
/** With `skipPreview`, the screen waits this long before it returns the file. */
const returnDelayMs = 500;

type Phase = 'opening' | 'openingSource' | 'ready' | 'returning';

export function useMediaChooser(params: MediaChooserParams) {
  const { skipPreview, targetOpt: preselectedSource } = params;
  const navigation = useNavigation();
  const route = useRoute();
  const openingTimer = useTimer();
  const returnTimer = useTimer();
  const [phase, setPhase] = useState<Phase>('opening');
  const [hasPermission, setHasPermission] = useState<boolean>();
  const [pickedFile, setPickedFile] = useState<PickedFile>();
  const cloud = useCloudFiles(params);

  function returnFile(file: MediaPayload) {
    openingTimer.stop();
    setPhase('returning');
    returnTimer.start(skipPreview ? returnDelayMs : 0, async () => {
      const isFocused = await waitUntilFocusedOrClosed(route);
      if (!isFocused) return;
      const hasReturned = returnSelectorResult(params, ScreenNames.MediaChooser, createMediaResult(file));
      if (!hasReturned) navigation.goBack();
    });
  }

  const { upload, isUploading, cancelUpload } = useUpload({
    params,
    logTag: 'MediaChooser',
    onFinish(uploadedFile) {
      if (uploadedFile) returnFile(uploadedFile);
      else showError('Upload failed.');
    },
  });

  const [pickFile, isPicking] = useAsyncAction(async (source: keyof typeof pickers) => {
    const file = await pickers[source]();
    if (!file || !(await waitUntilFocusedOrClosed(route))) return;
    const isSizeAllowed = fileSizeChecker(file.size);
    if (!isSizeAllowed) navigation.navigate('Modal__FileSizeExceeded');
    else if (skipPreview) void upload(file);
    else setPickedFile(file);
  });

  function openSource(source: FileSource) {
    if (source === 'CLOUD') {
      cloud.open();
      return;
    }
    // `hasPermission` is undefined until the patient has answered the permission dialogs. Until then, a press has no
    // effect.
    if (hasPermission) void pickFile(source);
    else if (hasPermission === false) openPermissionSettings();
  }

  const finishOpening = useEffectEvent(() => {
    if (!preselectedSource) {
      setPhase('ready');
      return;
    }
    setPhase('openingSource');
    // "CLOUD" lists earlier uploads. If there are none, the patient has to choose another source.
    const hasNoEarlierUploads = preselectedSource === 'CLOUD' && cloud.files.length === 0;
    if (!hasNoEarlierUploads) openSource(preselectedSource);
    openingTimer.start(preselectionDelayMs, () => setPhase('ready'));
  });
  useEffect(() => openingTimer.start(openingDelayMs, () => finishOpening()), [openingTimer]);

  const isReturning = phase === 'returning';
  const isUploadingOrReturning = isUploading || isReturning;

  function attachPickedFile(): void {
    if (pickedFile && !isUploadingOrReturning) void upload(pickedFile);
  }

  function handleBack(): void {
    if (isReturning) return;
    if (isUploading) cancelUpload();
    else if (cloud.isOpen) cloud.close();
    else if (pickedFile) setPickedFile(undefined);
    else navigation.goBack();
  }
  useBackKey(handleBack);

  return {
    ready: phase !== 'opening',
    isBusy: isUploadingOrReturning || phase === 'openingSource' || (cloud.isOpen && cloud.isLoading),
    pickedFile,
    isPicking,
    cloud,
    openSource,
    attachPickedFile,
    returnFile,
    handleBack,
    setHasPermission,
  };
}

async function refreshStoredFiles(shownFileType: 'id' | 'prescription'): Promise<void> {
  const shownFilesRequest = GetFiles[shownFileType]();
  // Also refresh the files of the other type, because the screen can show them the next time. Ignore a failure.
  const otherFileType = shownFileType === 'id' ? 'prescription' : 'id';
  const otherFilesRequest = GetFiles[otherFileType]().catch(() => {});
  await Promise.all([shownFilesRequest, otherFilesRequest]);
}

function useCloudFiles({ targetCloudType, idType: cardType = ALL_CARD_TYPES }: MediaChooserParams) {
  const showsIdentityCards = targetCloudType !== 'prescription';
  const fileType = showsIdentityCards ? 'id' : 'prescription';
  const allFiles = useAppSelector(({ Files }) => getStoredList(Files, fileType)) ?? [];
  const hasCardTypeFilter = showsIdentityCards && cardType !== ALL_CARD_TYPES;
  const [isListOpen, setIsListOpen] = useState(false);
  const { isBusy, hasFailed } = useQuery(() => refreshStoredFiles(fileType), [fileType], { enabled: isListOpen });
  return {
    files: hasCardTypeFilter ? allFiles.filter(({ idtype }) => idtype === cardType) : allFiles,
    isLoading: isBusy,
    hasFailed,
    isOpen: isListOpen,
    open: () => setIsListOpen(true),
    close: () => setIsListOpen(false),
  };
}
