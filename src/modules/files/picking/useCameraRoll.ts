import { useNavigation } from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useState } from 'react';

import { useIsAppActive } from '@/core/hooks/appState';
import { useAsyncAction } from '@/core/hooks/useAsyncAction';
import { useBackKey } from '@/core/hooks/useBackKey';
import { useIsMounted } from '@/core/hooks/useIsMounted';
import { useOnBecomingTrue } from '@/core/hooks/useOnBecomingTrue';
import { logCrash } from '@/core/logging/logging';
import { useOwnScreen } from '@/core/navigation/useOwnScreen';
import { useRead } from '@/core/reading/useRead';
import { showError } from '@/core/snackbar/showMessage';
import { useAppSelector } from '@/core/store/useAppSelector';
import { fileSizeChecker } from '@/modules/selectors/media/constants';
import { returnSelectorResult } from '@/modules/selectors/returnSelectorResult';
import { ScreenNames } from '@/modules/selectors/routeNames';
import type { CameraRollParams, MediaPayload } from '@/modules/selectors/types';
import { takePhoto } from '@/platform/pictures/pickers';
import { Language } from '@/texts/Language';

import { GetFiles } from '../cloud/GetFiles';
import { managePermissions } from '../components/GalleryCameraMicPermissions';
import { ACCOUNT_KEY, ALL_CHANNELS } from '../constants';
import { answerWith, maxPhotoSide, useUpload } from './handOver';
import { getCloudImages, getFinalSource, loadingFailed, storedList } from './storedFiles';

type Picked = { file: MediaPayload; from: 'camera' | 'cloud' | 'caller' };

const tag = 'CameraRollPicker';

export function useCameraRoll(params: CameraRollParams) {
  const { initialValue } = params;
  const isCameraOnly = params.onlyUse === 'CAMERA';
  const navigation = useNavigation();
  const ownScreen = useOwnScreen();
  const isMounted = useIsMounted();
  const [hasPermission, setHasPermission] = useState(false);
  const [picked, setPicked] = useState<Picked | undefined>(
    initialValue && { file: { ...initialValue, uri: getFinalSource(initialValue) }, from: 'caller' },
  );
  const earlier = useEarlierImages(params, !picked && !isCameraOnly);
  const isAway = useIsAway();

  const leave = () => navigation.goBack();
  const answer = (record: MediaPayload) =>
    returnSelectorResult(params, ScreenNames.CameraRoll, answerWith(record)) || leave();

  const [openCamera, isTaking] = useAsyncAction(async () => {
    if (!hasPermission) return managePermissions();
    const file = await takePhoto(maxPhotoSide).catch(logCrash(tag, 'handleCamera'));
    if (!isMounted()) return;
    if (file) setPicked({ file, from: 'camera' });
    else if (isCameraOnly && !picked) ownScreen.close();
  });
  const openAtOnce = useEffectEvent(() => isCameraOnly && !picked && openCamera());
  useEffect(() => {
    if (hasPermission) void openAtOnce();
  }, [hasPermission]);

  const { upload, isUploading, giveUp } = useUpload(params, tag, (record) =>
    record ? answer(record) : showError(Language.get('txt287')),
  );

  function attach() {
    if (picked?.from === 'camera' && !fileSizeChecker(picked.file.size)) {
      showError(`${Language.get('txt286')}${picked.file.size ?? ''}`);
    } else if (picked?.from === 'camera') void upload(picked.file);
    else if (picked?.from === 'cloud') answer(picked.file);
    else leave();
  }

  function back() {
    if (isUploading) giveUp();
    else if (isCameraOnly || !picked || picked.from === 'caller') leave();
    else setPicked(undefined);
  }
  useBackKey(back);

  return {
    isCovered: picked ? isUploading : isAway,
    select: (file: MediaPayload) => setPicked({ file, from: 'cloud' }),
    retake: () => (isCameraOnly || picked?.from === 'camera' ? openCamera() : setPicked(undefined)),
    ...earlier,
    ...{ picked, isCameraOnly, isTaking, hasPermission, setHasPermission, openCamera, attach, back },
  };
}

/** The account's ID pictures, fetched when they are wanted. */
function useEarlierImages({ idType = ALL_CHANNELS, noCloud = false }: CameraRollParams, areWanted: boolean) {
  const list = useAppSelector(({ Files }) => (noCloud ? undefined : storedList(Files, 'id', idType)));
  const cached = useAppSelector(({ Files }) => Files.cache.id?.[ACCOUNT_KEY]);
  const idtype = idType === ALL_CHANNELS ? undefined : idType;
  const { isBusy, hasFailed } = useRead(() => GetFiles.id({ idtype }), [idtype], { enabled: areWanted && !noCloud });
  useOnBecomingTrue(hasFailed && !list?.length, () => void showError(loadingFailed));
  return { images: useMemo(() => getCloudImages(list, cached), [list, cached]), isLoading: isBusy };
}

/** Until a second after the app is back, since the camera's photo comes a moment later than the app. */
function useIsAway(): boolean {
  const isActive = useIsAppActive();
  const [isAway, setIsAway] = useState(false);
  useEffect(() => {
    if (!isActive) return setIsAway(true);
    const timer = setTimeout(() => setIsAway(false), 1000);
    return () => clearTimeout(timer);
  }, [isActive]);
  return isAway;
}
