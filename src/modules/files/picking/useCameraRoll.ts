/*
 * Holds the state and actions behind the camera roll screen. An image enters `selectedImage` from
 * the camera, from the earlier uploads or from the caller's initial value, and its origin decides
 * what attaching, replacing and going back do. Only a new photo is uploaded before it is returned.
 * Opening the camera depends on `hasPermission`, which the screen has to set.
 */
import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';

import { useIsAppActive } from '@/core/hooks/appState';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { logCrash } from '@/core/logging/logging';
import { useScreenActions } from '@/core/navigation/useScreenActions';
import { useQuery } from '@/core/reading/useQuery';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { fileSizeChecker } from '@/modules/selectors/media/constants';
import { returnSelectorResult } from '@/modules/selectors/returnSelectorResult';
import { ScreenNames } from '@/modules/selectors/routeNames';
import type { CameraRollParams, MediaPayload } from '@/modules/selectors/types';
import { takePhoto } from '@/platform/pictures/pickers';
import { Language } from '@/texts/Language';

import { GetFiles } from '../cloud/GetFiles';
import { openPermissionSettings } from '../components/GalleryCameraMicPermissions';
import { ACCOUNT_KEY } from '../constants';
import { ALL_CARD_TYPES, getCloudImages, getFinalSource, getStoredList, loadErrorMessage } from './storedFiles';
import { createMediaResult, maxPhotoSide, useUpload } from './useUpload';

type SelectedImage = { file: MediaPayload; origin: 'camera' | 'cloud' | 'initialValue' };

const logTag = 'CameraRollPicker';

export function useCameraRoll(params: CameraRollParams) {
  const { initialValue } = params;
  const isCameraOnly = params.onlyUse === 'CAMERA';
  const navigation = useNavigation();
  const ownScreen = useScreenActions();
  const isMounted = useIsMounted();
  const [hasPermission, setHasPermission] = useState(false);
  // An image that the caller already has opens in the preview straight away, with its URI taken
  // from whichever field contains it.
  const [selectedImage, setSelectedImage] = useState<SelectedImage | undefined>(
    initialValue && { file: { ...initialValue, uri: getFinalSource(initialValue) }, origin: 'initialValue' },
  );
  // Earlier uploads are only fetched while the grid shows, so a camera-only screen never requests
  // them.
  const areIdentityCardsVisible = !selectedImage && !isCameraOnly;
  const { identityCards, isLoading } = useUploadedIdentityCards({ ...params, shouldFetch: areIdentityCardsVisible });
  const isPhotoExpected = useIsPhotoExpected();

  const goBack = () => navigation.goBack();
  function returnImage(file: MediaPayload): void {
    // If the result wasn't returned to a caller, this function has to leave the screen itself.
    const hasReturned = returnSelectorResult(params, ScreenNames.CameraRoll, createMediaResult(file));
    if (!hasReturned) goBack();
  }

  const [openCamera, isTakingPhoto] = useAsyncAction(async () => {
    if (!hasPermission) return openPermissionSettings();
    const photo = await takePhoto(maxPhotoSide).catch(logCrash(logTag, 'handleCamera'));
    // The screen may have been closed while the camera was open, and then there is nothing left to
    // update or close.
    if (!isMounted()) return;
    if (photo) setSelectedImage({ file: photo, origin: 'camera' });
    // Unlike `goBack`, `ownScreen.close` never closes another screen that was opened above this one.
    else if (isCameraOnly && !selectedImage) ownScreen.close();
  });
  // An effect event sees the current `selectedImage` and `openCamera` without being a dependency.
  // The effect below therefore runs when the permission changes, and doesn't reopen the camera
  // after each render.
  const openCameraIfOnlyOption = useEffectEvent(() => {
    if (isCameraOnly && !selectedImage) void openCamera();
  });
  useEffect(() => {
    if (hasPermission) openCameraIfOnlyOption();
  }, [hasPermission]);

  const { upload, isUploading, cancelUpload } = useUpload({
    params,
    logTag,
    // After a failure, `selectedImage` stays as it is, so the patient can press attach again.
    onFinish(uploadedFile) {
      if (uploadedFile) returnImage(uploadedFile);
      else showError(Language.get('txt287'));
    },
  });

  // Checks the size before anything is sent. The message ends with the size in bytes, or with
  // nothing if the size is unknown.
  function uploadPhoto(photo: MediaPayload): void {
    const isSizeAllowed = fileSizeChecker(photo.size);
    const tooLargeText = Language.get('txt286');
    if (isSizeAllowed) void upload(photo);
    else showError(`${tooLargeText}${photo.size ?? ''}`);
  }

  function attachSelectedImage(): void {
    if (selectedImage?.origin === 'camera') uploadPhoto(selectedImage.file);
    else if (selectedImage?.origin === 'cloud') returnImage(selectedImage.file);
    // The patient keeps `initialValue`, so there is no new image to return.
    else goBack();
  }

  // The order matters: a running upload is cancelled before anything else, and the preview stays.
  // With a new photo next to the grid, the first press cancels the upload, the second returns to
  // the grid and the third leaves the screen. An untouched initial value leaves at once.
  function handleBack(): void {
    const canReturnToIdentityCards = !isCameraOnly && !!selectedImage && selectedImage.origin !== 'initialValue';
    if (isUploading) cancelUpload();
    else if (canReturnToIdentityCards) setSelectedImage(undefined);
    else goBack();
  }
  useBackKey(handleBack);

  // A photo stays selected while the camera is open again, so cancelling the camera keeps it. In
  // the other case, clearing the selection brings the grid back.
  function replaceSelectedImage(): void {
    if (isCameraOnly || selectedImage?.origin === 'camera') void openCamera();
    else setSelectedImage(undefined);
  }

  // `isBusy` means something different in each state: with an image it covers the upload, and
  // without one it covers the wait for a photo.
  return {
    identityCards,
    isLoading,
    selectedImage,
    selectIdentityCard: (file: MediaPayload) => setSelectedImage({ file, origin: 'cloud' }),
    replaceSelectedImage,
    attachSelectedImage,
    isCameraOnly,
    hasPermission,
    setHasPermission,
    openCamera,
    isTakingPhoto,
    isBusy: selectedImage ? isUploading : isPhotoExpected,
    handleBack,
  };
}

type IdentityCardsOptions = { idType?: string; noCloud?: boolean; shouldFetch: boolean };

/**
 * Combines the stored cards with a request that refreshes them. `noCloud` turns off both, which
 * leaves an empty list.
 */
function useUploadedIdentityCards(options: IdentityCardsOptions) {
  const { idType: cardType = ALL_CARD_TYPES, noCloud: isDisabled = false, shouldFetch } = options;
  const cardList = useAppSelector(({ Files }) => (isDisabled ? undefined : getStoredList(Files, 'id', cardType)));
  // The list doesn't always contain the URLs of the cards.
  const cardsWithURLs = useAppSelector(({ Files }) => Files.cache.id?.[ACCOUNT_KEY]);
  // The back end returns the cards of all types if the request contains no type.
  const requestedType = cardType === ALL_CARD_TYPES ? undefined : cardType;
  const { isBusy, hasFailed } = useQuery(() => GetFiles.id({ idtype: requestedType }), [requestedType], {
    enabled: shouldFetch && !isDisabled,
  });
  // Stays silent if cards from an earlier request can still be shown.
  useOnBecomingTrue(hasFailed && !cardList?.length, () => showError(loadErrorMessage));
  // `getCloudImages` creates a new array on each call, so the memo keeps the list identical until
  // one of its inputs changes.
  const identityCards = useMemo(() => getCloudImages(cardList, cardsWithURLs), [cardList, cardsWithURLs]);
  return { identityCards, isLoading: isBusy };
}

const photoDelayMs = 1000;

/** Returns true while the camera app covers this app, and for another second, because the photo arrives later. */
function useIsPhotoExpected(): boolean {
  const isAppActive = useIsAppActive();
  const [isPhotoExpected, setIsPhotoExpected] = useState(false);
  // The cleanup stops the timer if the app becomes inactive again. If that happens 400 ms after a
  // return, the value stays true, and a full second starts over at the next return.
  useEffect(() => {
    if (!isAppActive) {
      setIsPhotoExpected(true);
      return;
    }
    const timer = setTimeout(() => setIsPhotoExpected(false), photoDelayMs);
    return () => clearTimeout(timer);
  }, [isAppActive]);
  return isPhotoExpected;
}
